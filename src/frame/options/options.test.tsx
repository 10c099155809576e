// @vitest-environment jsdom
import { act, fireEvent, render, screen, within } from "@testing-library/react";
import { expect, onTestFinished, test, vi } from "vitest";
import { AppCallout } from "./AppCallout";
import { ClickableOption } from "./ClickableOption";
import { SelectOption } from "./SelectOption";
import { SliderOption } from "./SliderOption";
import { SwitchOption } from "./SwitchOption";

test("a switch row is one control, which asks for the opposite of its value", () => {
  const onChange = vi.fn();
  render(<SwitchOption title="Sound" description="Of every note" value onChange={onChange} />);
  const row = screen.getByRole("switch", { name: "Sound", checked: true });
  fireEvent.click(screen.getByText("Of every note"));
  fireEvent.keyDown(row, { key: "Enter" });
  fireEvent.keyUp(row, { key: " " });
  expect(onChange.mock.calls).toEqual([[false], [false], [false]]);
});

test("disabled rows are deaf", () => {
  const onInput = vi.fn();
  render(<SwitchOption title="Sound" value={false} disabled onChange={onInput} />);
  render(<ClickableOption title="Reset" disabled onClick={onInput} />);
  for (const title of ["Sound", "Reset"]) {
    fireEvent.click(screen.getByText(title));
    fireEvent.keyDown(screen.getByText(title), { key: "Enter" });
  }
  expect(onInput).not.toHaveBeenCalled();
});

test("a choice is made among the entries, not among the headings of their groups", () => {
  const onChange = vi.fn();
  const values = [
    { label: "Strings", values: [{ value: 1, label: "Harp" }] },
    { value: 2, label: "Random" },
  ];
  const row = render(
    <SelectOption title="Sound bank" description defaultValue={2} values={values} onChange={onChange} />,
  );
  fireEvent.mouseDown(screen.getByRole("combobox", { name: /^Sound bank/ }));
  const list = within(screen.getByRole("listbox"));
  fireEvent.click(list.getByText("Strings"));
  expect(onChange).not.toHaveBeenCalled();
  fireEvent.click(list.getByText("Harp"));
  expect(onChange.mock.calls).toEqual([[1]]);
  expect(row.container.querySelector(".Option__Description")?.textContent).toBe("Harp");
});

test("a click on the title opens the list of its row, unless that is disabled", () => {
  const row = { title: "Sound bank", value: 1, values: [{ value: 1, label: "Harp" }] };
  const { rerender } = render(<SelectOption {...row} disabled />);
  fireEvent.click(screen.getByText("Sound bank"));
  expect(screen.queryByRole("listbox")).toBeNull();
  rerender(<SelectOption {...row} />);
  fireEvent.click(screen.getByText("Sound bank"));
  screen.getByRole("listbox");
});

test("the second of two choices is there once it has a value, and may keep that itself", () => {
  const octaves = [1, 2, 3].map((value) => ({ value, label: `Octave ${value}` }));
  const range = { title: "From", value: 1, values: octaves, value2Title: "to", values2: octaves };
  const { rerender } = render(<SelectOption {...range} />);
  expect(screen.getAllByRole("combobox")).toHaveLength(1);
  rerender(<SelectOption key="with a first choice" {...range} defaultValue2={2} />);
  fireEvent.mouseDown(screen.getByRole("combobox", { name: /^to/ }));
  fireEvent.click(screen.getByRole("option", { name: "Octave 3" }));
  expect(screen.getAllByRole("combobox", { hidden: true }).map((select) => select.textContent)).toEqual([
    "Octave 1",
    "Octave 3",
  ]);
});

test("a callout shows its content in place of its text", () => {
  const { container } = render(<AppCallout text="Text" content={<b>Content</b>} />);
  expect(container.textContent).toBe("Content");
});

const click = (element: Element) => {
  fireEvent.pointerDown(element);
  fireEvent.mouseDown(element);
  fireEvent.click(element);
};
const pressEnter = (element: HTMLElement) => {
  act(() => element.focus());
  fireEvent.keyDown(element, { key: "Enter" });
  // As the browser does for an entry.
  if (element.role === "option") fireEvent.click(element);
};
const clickTitle = () => click(screen.getByText("Sound bank"));

test.each([
  { opened: "keys", open: pressEnter, chosen: "keys", choose: pressEnter, keepsFocus: true },
  { opened: "keys", open: pressEnter, chosen: "a click", choose: click, keepsFocus: false },
  { opened: "a click", open: click, chosen: "keys", choose: pressEnter, keepsFocus: false },
  { opened: "its title", open: clickTitle, chosen: "keys", choose: pressEnter, keepsFocus: false },
])("a list opened by $opened and left by $chosen keeps the focus: $keepsFocus", ({ open, choose, keepsFocus }) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  render(
    <SelectOption title="Sound bank" defaultValue={1} values={[{ value: 1, label: "Harp" }]} onChange={() => {}} />,
  );
  const select = screen.getByRole("combobox");
  open(select);
  choose(screen.getByRole("option"));
  act(() => void vi.runAllTimers());
  expect(document.activeElement === select).toBe(keepsFocus);
});

test("a slider with a single value cannot be moved, and its thumb is at the left", () => {
  const { container } = render(<SliderOption title="Mistakes" value={3} min={3} max={3} />);
  expect(screen.getByRole<HTMLInputElement>("slider").disabled).toBe(true);
  expect(container.querySelector<HTMLElement>(".MuiSlider-thumb")!.style.left).toBe("0%");
});

test("the label of a slider follows the thumb, in words where there are any", () => {
  const [onChange, onChangeCommitted] = [vi.fn(), vi.fn()];
  render(
    <SliderOption
      title="Questions"
      defaultValue={10}
      min={9}
      max={100}
      displayLabel
      overrideValueLabels={{ 9: "endless" }}
      onChange={onChange}
      onChangeCommitted={onChangeCommitted}
    />,
  );
  screen.getByText("10");
  fireEvent.change(screen.getByRole("slider", { name: "Questions" }), { target: { value: 9 } });
  screen.getByText("endless");
  expect([onChange.mock.calls, onChangeCommitted.mock.calls]).toEqual([[[9]], [[9]]]);
});
