// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { Card } from "./Card";

test("nothing reached yet is a result too", () => {
  render(<Card title="Drill 1" progression={0} stars={0} score={0} scoreLabel="Score:" />);
  expect(screen.getByText("0%")).toBeDefined();
  expect(screen.getByRole("img", { name: "0 / 5" }).children).toHaveLength(5);
  expect(screen.getByText("Score:").parentElement?.textContent).toBe("Score: -");
});

test("a double click is one click, and none when it began on another screen", () => {
  const [onClick, onDoubleClick] = [vi.fn(), vi.fn()];
  render(<Card title="Level 2" onClick={onClick} onDoubleClick={onDoubleClick} />);
  const card = screen.getByRole("button", { name: "Level 2" });
  const countCalls = () => [onClick, onDoubleClick].map(({ mock }) => mock.calls.length);
  fireEvent.click(card, { detail: 2 });
  fireEvent.doubleClick(card);
  expect(countCalls()).toEqual([0, 0]);
  for (const detail of [1, 2]) fireEvent.click(card, { detail });
  fireEvent.doubleClick(card);
  expect(countCalls()).toEqual([1, 1]);
});

test("a screen reader can tell cards of the same title apart", () => {
  render(<Card number="Drill 2" title="Treble clef" text="New: B" onClick={() => {}} />);
  expect(screen.getByRole("button", { name: "Drill 2 Treble clef", description: "New: B" })).toBeDefined();
});
