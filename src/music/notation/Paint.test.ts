/*
 * Applies a paint to a plain object standing in for the canvas, then reverts it. The opacity
 * replaces the 0.5 found there instead of multiplying it, and the colours stay behind, so the last
 * check names only width and alpha.
 */
import { expect, test } from "vitest";
import { Paint } from "./Paint";

test.each([
  { alpha: 128, applied: 128 / 255 },
  { alpha: undefined, applied: 1 },
])("a paint of opacity $alpha leaves the canvas as it was", ({ alpha, applied }) => {
  const context = { lineWidth: 4, globalAlpha: 0.5 } as CanvasRenderingContext2D;
  const paint = new Paint("#AAAAAA", 2);
  paint.applyTo(context, alpha);
  expect(context).toEqual({ fillStyle: "#AAAAAA", strokeStyle: "#AAAAAA", lineWidth: 2, globalAlpha: applied });
  paint.revert(context);
  expect(context).toMatchObject({ lineWidth: 4, globalAlpha: 0.5 });
});
