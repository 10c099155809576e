// @vitest-environment jsdom
import { createEvent, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ThemeMode } from "../core/theme/ThemeMode";
import { TapInputButton } from "./TapInputButton";

test("a tap counts once, at the moment of the press", () => {
  const onTap = vi.fn();
  render(<TapInputButton onTap={onTap} width={200} height={200} theme={ThemeMode.Light} text="Tap" />);
  const button = screen.getByRole("button");
  const at = (timeStamp: number, event: Event) =>
    fireEvent(button, Object.defineProperty(event, "timeStamp", { value: timeStamp }));

  at(2.5, createEvent.pointerDown(button, { button: 2 }));
  at(40, createEvent.pointerUp(button));
  at(41, createEvent.click(button));
  at(1000.000_000_6, createEvent.keyDown(button, { key: " " }));
  at(1500, createEvent.keyDown(button, { key: " ", repeat: true }));
  expect(onTap.mock.calls).toEqual([[2_500_000], [1_000_000_001]]);
});

test("what the button counts is not taken for its label", () => {
  render(
    <TapInputButton onTap={() => {}} width={200} height={200} theme={ThemeMode.Light} text="3" name="Left hand" />,
  );
  expect(screen.getByRole("button", { name: "Left hand" }).contains(screen.getByText("3"))).toBe(false);
});
