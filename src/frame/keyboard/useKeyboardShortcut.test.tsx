// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { KeyModifier } from "../../core/KeyboardShortcut";
import { useKeyboardShortcut, type ShortcutHandler } from "./useKeyboardShortcut";

const platform = vi.hoisted(() => ({ isMacOS: false }));
vi.mock("../../core/platform", () => ({
  get isMacOS() {
    return platform.isMacOS;
  },
}));

interface BoundProps {
  shortcutKey?: string;
  handler: ShortcutHandler;
  repeats?: boolean;
  children?: React.ReactNode;
}

function Bound({ shortcutKey = "r", handler, repeats, children }: BoundProps) {
  useKeyboardShortcut({ key: shortcutKey }, handler, repeats);
  return children;
}

/** True when the platform was left to do with the key what it likes. */
const press = (key: string, options: KeyboardEventInit = {}, target: Element = document.body) =>
  fireEvent.keyDown(target, { key, ...options });

test("the innermost handler is asked first, and what nobody takes stays with the platform", () => {
  const inner = vi.fn(() => false);
  const outer = vi.fn(() => true);
  const { rerender } = render(
    <Bound handler={outer}>
      <Bound handler={inner} />
    </Bound>,
  );
  expect(press("r")).toBe(false);
  expect(inner.mock.invocationCallOrder[0]).toBeLessThan(outer.mock.invocationCallOrder[0]!);

  inner.mockReturnValue(true);
  press("r");
  expect(outer).toHaveBeenCalledOnce();

  rerender(<></>);
  expect(press("r")).toBe(true);
});

test("a key held down counts once, yet the platform does not get it back", () => {
  const once = vi.fn(() => true);
  const again = vi.fn(() => true);
  render(
    <>
      <Bound handler={once} />
      <Bound shortcutKey="Backspace" handler={again} repeats />
    </>,
  );
  press("r");
  expect(press("r", { repeat: true })).toBe(false);
  expect(once).toHaveBeenCalledOnce();

  press("Backspace");
  press("Backspace", { repeat: true });
  expect(again).toHaveBeenCalledTimes(2);
});

test.each(["Enter", " "])("%j held on a button presses only the first of those that take its place", (key) => {
  const onPress = vi.fn();
  render(
    <>
      <button onKeyDown={onPress}>Validate</button>
      <textarea onKeyDown={onPress} />
    </>,
  );
  const button = screen.getByRole("button");
  expect(press(key, {}, button)).toBe(true);
  expect(press(key, { repeat: true }, button)).toBe(false);
  expect(onPress).toHaveBeenCalledOnce();
  // There, every repeat writes.
  expect(press(key, { repeat: true }, screen.getByRole("textbox"))).toBe(true);
});

test("what is in focus keeps the keys that it needs", () => {
  const handler = vi.fn(() => true);
  render(
    <>
      {["r", "Enter", " "].map((key) => (
        <Bound key={key} shortcutKey={key} handler={handler} />
      ))}
      <input />
      <button>Play</button>
    </>,
  );
  const field = screen.getByRole("textbox");
  expect(press("r", {}, field)).toBe(true);
  expect(press("Enter", {}, field)).toBe(false);

  // Reached with the Tab key, the button is pressed with Space; after a click Space is the drill's again.
  const button = screen.getByRole("button");
  vi.spyOn(button, "matches").mockImplementation((selector) =>
    selector === ":focus-visible" ? true : HTMLElement.prototype.matches.call(button, selector),
  );
  fireEvent.focusIn(button);
  expect(press(" ", {}, button)).toBe(true);
  fireEvent.pointerDown(button);
  expect(press(" ", {}, button)).toBe(false);

  // A dialog is left by its own buttons, and gives the focus back.
  press("Tab", {}, field);
  fireEvent.focusIn(field);
  press("Enter", {}, field);
  fireEvent.focusIn(button);
  expect(press(" ", {}, button)).toBe(false);
  press("Tab", {}, field);
  fireEvent.focusIn(button);
  expect(press(" ", {}, button)).toBe(true);
});

const { Alt, Ctrl } = KeyModifier;
const back = { key: "ArrowLeft", modifiers: [Alt] };
const copy = { key: "c", modifiers: [Ctrl] };

test.each([
  { what: "Option moves by a word", isMacOS: true, shortcut: back, press: { altKey: true }, isTaken: false },
  { what: "Alt goes back", isMacOS: false, shortcut: back, press: { altKey: true }, isTaken: true },
  {
    what: "a Russian C copies what is marked",
    ...{ isMacOS: false, shortcut: copy, press: { key: "с", code: "KeyC", ctrlKey: true }, isTaken: false },
  },
])("in a text field, $what", ({ isMacOS, shortcut, press: options, isTaken }) => {
  platform.isMacOS = isMacOS;
  const handler = vi.fn(() => true);
  function Screen() {
    useKeyboardShortcut(shortcut, handler);
    return <input />;
  }
  render(<Screen />);
  press(shortcut.key, options, screen.getByRole("textbox"));
  expect(handler).toHaveBeenCalledTimes(Number(isTaken));
});
