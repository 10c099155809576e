// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { CardActionBar } from "./CardActionBar";

test("the second click of a double click presses nothing, as the button under it may have changed", () => {
  const press = vi.fn();
  render(<CardActionBar deleteCallback={press} pasteCallback={press} />);
  const buttons = screen.getAllByRole("button");
  for (const button of buttons) fireEvent.click(button, { detail: 2 });
  expect(press).not.toHaveBeenCalled();
  for (const button of buttons) fireEvent.click(button, { detail: 1 });
  expect(press).toHaveBeenCalledTimes(2);
});
