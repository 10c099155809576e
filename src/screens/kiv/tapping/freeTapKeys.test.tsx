// @vitest-environment jsdom
import { cleanup, render, screen } from "@testing-library/react";
import { afterEach, expect, test } from "vitest";
import { freeTapKeys } from "./freeTapKeys";

afterEach(cleanup);

test.each([
  { place: "main", keepsFocus: false },
  { place: "dialog", keepsFocus: true },
])("a button in the $place keeps the focus: $keepsFocus", ({ place, keepsFocus }) => {
  render(
    <div role={place}>
      <button type="button">Replay</button>
    </div>,
  );
  screen.getByRole("button").focus();
  freeTapKeys();
  expect(document.activeElement === screen.getByRole("button")).toBe(keepsFocus);
});
