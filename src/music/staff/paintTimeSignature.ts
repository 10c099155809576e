import { paintOutline, readOutline } from "../notation/Outline";
import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import type { TimeSignature } from "../rhythm/TimeSignature";
import { layoutTimeSignature } from "./layoutTimeSignature";
import { findDrawing } from "./StaffPictures";

/** The two numbers of a time signature without a staff, in the middle of the canvas and in place of all that it shows. */
export function paintTimeSignature(
  context: CanvasRenderingContext2D,
  timeSignature: TimeSignature,
  style: RhythmDisplayStyle,
  color: string,
): void {
  const { canvas } = context;
  const digitWidth = Math.round(0.27 * canvas.height);
  const digit = { width: digitWidth, height: Math.round(1.6 * digitWidth) };
  // On a staff a digit is as wide as a note head is high.
  const metrics = { style, digit, head: { height: digitWidth } };
  const digits = layoutTimeSignature(timeSignature, canvas.width / 2, canvas.height / 2, metrics);
  context.clearRect(0, 0, canvas.width, canvas.height);
  context.fillStyle = color;
  for (const { name, x, y, width, height } of digits) {
    paintOutline(context, readOutline(findDrawing(style, name)), x, y, width, height);
  }
}
