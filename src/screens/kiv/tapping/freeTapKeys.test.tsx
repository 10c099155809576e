// @vitest-environment jsdom
import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { freeTapKeys } from "./freeTapKeys";

test.each([
  { place: "main", holder: "Tap" },
  { place: "dialog", holder: "Replay" },
])("after Replay in the $place, the focus is on $holder", ({ place, holder }) => {
  render(
    <>
      <div role={place}>
        <button type="button">Replay</button>
      </div>
      <div className="TapPad" tabIndex={-1}>
        Tap
      </div>
    </>,
  );
  screen.getByRole("button").focus();
  freeTapKeys();
  expect(document.activeElement?.textContent).toBe(holder);
});
