/*
 * Places the digits of a time signature and tells how much room it takes. Both numbers share a
 * middle, and their distances from the line and sideways shifts come from the style, in heights of
 * a head.
 */
import type { TimeSignature } from "../rhythm/TimeSignature";
import { type Picture, picture } from "./Mark";
import type { StaffMetrics } from "./measureStaff";

/**
 * Only what the digits need, so that a caller can do without the metrics of a whole staff.
 */
type DigitMetrics = Pick<StaffMetrics, "style" | "digit"> & { readonly head: { readonly height: number } };

export function getTimeSignatureWidth(timeSignature: TimeSignature, metrics: StaffMetrics): number {
  return timeSignature.isSingleDigit() ? metrics.timeSignatureWidth : metrics.twoDigitsTimeSignatureWidth;
}

/** Both numbers around the line, with their middles at x. */
export function layoutTimeSignature(
  { numerator, denominator }: TimeSignature,
  x: number,
  lineY: number,
  metrics: DigitMetrics,
): Picture[] {
  const { style, head } = metrics;
  return [
    ...layoutNumber(numerator, x, lineY - style.getTimeSignatureNumeratorYDelta() * head.height, metrics),
    ...layoutNumber(denominator, x, lineY + style.getTimeSignatureDenominatorYDelta() * head.height, metrics),
  ];
}

/**
 * Numbers have at most two digits, as there are no shifts for a third.
 */
function layoutNumber(number: number, x: number, y: number, { style, head, digit }: DigitMetrics): Picture[] {
  const isSingleDigit = number < 10;
  const shifts = isSingleDigit
    ? [style.getTimeSignatureXDelta()]
    : [style.getTimeSignatureFirstDigitXDelta(), style.getTimeSignatureSecondDigitXDelta()];
  // Two digits are slimmer, or they would touch.
  const width = isSingleDigit ? digit.width : Math.round(0.85 * digit.width);
  // For 12 among digits 20 wide, "1" and "2" are each 17 wide and take the first and second shift.
  return Array.from(String(number), (text, i) => {
    // On whole pixels, so that the digits stay sharp.
    const left = Math.round(x + shifts[i]! * head.height - width / 2);
    return picture(`digit ${Number(text)}`, left, Math.floor(y - digit.height / 2), { width, height: digit.height });
  });
}
