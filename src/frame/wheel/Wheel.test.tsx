// @vitest-environment jsdom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { Wheel } from "./Wheel";

const wheel = {
  mainWheelButtons: [{ id: 3, label: "E" }],
  smallWheelButtons: [{ id: -1, label: "[[b]]" }],
  centerButton: { id: 0, label: "N" },
  theme: ThemeMode.Light,
};

test("an answer names its button and its circle, and is no click on the drill behind", () => {
  const [onAnswer, onClickBehind] = [vi.fn(), vi.fn()];
  render(
    <div onClick={onClickBehind}>
      <Wheel {...wheel} onClickHandler={onAnswer} />
    </div>,
  );
  for (const label of ["E", "♭", "N"]) fireEvent.click(screen.getByRole("button", { name: label }), { detail: 1 });
  expect(onAnswer.mock.calls).toEqual([
    [3, false, false],
    [-1, true, false],
    [0, false, true],
  ]);
  expect(onClickBehind).not.toHaveBeenCalled();
});

test.each([
  { hand: "the mouse goes down", press: (button: Element) => fireEvent.pointerDown(button), answers: 1 },
  {
    hand: "the mouse clicks",
    press: (button: Element) => fireEvent.pointerDown(button) && fireEvent.click(button, { detail: 1 }),
    answers: 1,
  },
  {
    hand: "the right button goes down",
    press: (button: Element) => fireEvent.pointerDown(button, { button: 2 }),
    answers: 0,
  },
  { hand: "a key is pressed", press: (button: Element) => fireEvent.click(button, { detail: 0 }), answers: 1 },
])("answering on pointer down, $hand: $answers", ({ press, answers }) => {
  const onAnswer = vi.fn();
  render(<Wheel {...wheel} useOnPointerDown onClickHandler={onAnswer} />);
  press(screen.getByRole("button", { name: "E" }));
  expect(onAnswer).toHaveBeenCalledTimes(answers);
});

test("the full name of an answer is shown only while the pointer rests on it, and not once it is given", () => {
  vi.useFakeTimers();
  render(
    <Wheel {...wheel} mainWheelButtons={[{ id: 3, label: "M3", fullName: "major third" }]} onClickHandler={vi.fn()} />,
  );
  const button = screen.getByRole("button", { name: "M3" });
  const rest = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
  const isNamed = () => screen.queryByRole("tooltip")?.textContent === "major third";

  fireEvent.mouseOver(button);
  rest(200);
  expect(isNamed()).toBe(false);
  rest(400);
  expect(isNamed()).toBe(true);
  fireEvent.mouseDown(button);
  rest(2000);
  expect(isNamed()).toBe(false);
  vi.useRealTimers();
});

test("new labels do not make the buttons appear anew", () => {
  const { rerender } = render(<Wheel {...wheel} onClickHandler={vi.fn()} />);
  const button = screen.getByRole("button", { name: "E" });
  rerender(<Wheel {...wheel} mainWheelButtons={[{ id: 4, label: "F" }]} onClickHandler={vi.fn()} />);
  expect(screen.getByRole("button", { name: "F" })).toBe(button);
});
