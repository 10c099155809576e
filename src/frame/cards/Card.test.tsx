// @vitest-environment jsdom
import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { Card } from "./Card";

test("nothing reached yet is a result too", () => {
  render(<Card title="Drill 1" progression={0} stars={0} score={0} scoreLabel="Score:" theme={ThemeMode.Light} />);
  expect(screen.getByText("0%")).toBeDefined();
  expect(screen.getByRole("img", { name: "0 / 5" }).children).toHaveLength(5);
  expect(screen.getByText("Score:").parentElement?.textContent).toBe("Score: -");
});

test("a screen reader can tell cards of the same title apart", () => {
  render(<Card number="Drill 2" title="Treble clef" text="New: B" onClick={() => {}} theme={ThemeMode.Light} />);
  expect(screen.getByRole("button", { name: "Drill 2 Treble clef", description: "New: B" })).toBeDefined();
});
