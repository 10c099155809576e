// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { ThemeMode } from "../../core/theme/ThemeMode";
import type { DrillButtons } from "../../drills/run/DrillButtons";
import { DrillBottomNavigation } from "./DrillBottomNavigation";

const show = (buttons: DrillButtons) =>
  render(<DrillBottomNavigation app={AppId.KIV} theme={ThemeMode.Light} {...buttons} />);

test.each<{ buttons: DrillButtons; texts: string[] }>([
  { buttons: { replayButton: "enabled", nextButton: "enabled" }, texts: ["drill_button_replay", "drill_button_next"] },
  // Only its icon is left of the replay button, between the others.
  {
    buttons: { correctButton: "enabled", replayButton: "enabled", validateButton: "enabled" },
    texts: ["drill_button_correct", "", "drill_button_validate"],
  },
  { buttons: { pauseButton: "enabled", nextButton: "disabled" }, texts: ["", "drill_button_next"] },
])("the bar reads $texts", ({ buttons, texts }) => {
  show(buttons);
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(texts);
});

test("a disabled button is there and deaf", () => {
  const [onNext, onReplay] = [vi.fn(), vi.fn()];
  show({
    ...{ nextButton: "disabled", nextButtonHandler: onNext },
    ...{ replayButton: "enabled", replayButtonHandler: onReplay },
  });
  for (const button of screen.getAllByRole("button")) fireEvent.click(button);
  expect(onNext).not.toHaveBeenCalled();
  expect(onReplay).toHaveBeenCalledOnce();
});

test("the button that leads on stays in focus when it gets another name", () => {
  const { rerender } = show({ correctButton: "enabled", validateButton: "enabled" });
  const validate = screen.getByRole("button", { name: "drill_button_validate" });
  validate.focus();
  rerender(
    <DrillBottomNavigation app={AppId.KIV} theme={ThemeMode.Light} correctButton="disabled" nextButton="enabled" />,
  );
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "drill_button_next" }));
});
