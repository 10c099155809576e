// @vitest-environment jsdom
import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { AppButtonType } from "../core/theme/AppButtonType";
import { ThemeMode } from "../core/theme/ThemeMode";
import { AppButton } from "./AppButton";

// In the first case the tooltip is already the button's name, so the description must be empty; in
// the second the label is the name and the tooltip describes it.
test.each([
  { shown: "a sign", "aria-label": "Add", tooltip: "Add", description: "" },
  { shown: "a word", "aria-label": undefined, tooltip: "In the tempo you want", description: "In the tempo you want" },
])("a screen reader hears the tooltip of $shown once", ({ shown, description, ...names }) => {
  render(
    <AppButton buttonType={AppButtonType.Standard} theme={ThemeMode.Light} {...names}>
      {shown}
    </AppButton>,
  );
  // getByRole throws if no button has both name and description, so the search is the real check.
  expect(screen.getByRole("button", { name: names["aria-label"] ?? shown, description })).toBeTruthy();
});
