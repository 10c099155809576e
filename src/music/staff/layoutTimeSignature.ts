import type { TimeSignature } from "../rhythm/TimeSignature";
import { type Mark, picture } from "./Mark";
import type { StaffMetrics } from "./measureStaff";

export function getTimeSignatureWidth(timeSignature: TimeSignature, metrics: StaffMetrics): number {
  return timeSignature.isSingleDigit() ? metrics.timeSignatureWidth : metrics.twoDigitsTimeSignatureWidth;
}

/** Both numbers around the line, with their middles at x. */
export function layoutTimeSignature(
  { numerator, denominator }: TimeSignature,
  x: number,
  lineY: number,
  metrics: StaffMetrics,
): Mark[] {
  const { style, head } = metrics;
  return [
    ...layoutNumber(numerator, x, lineY - style.getTimeSignatureNumeratorYDelta() * head.height, metrics),
    ...layoutNumber(denominator, x, lineY + style.getTimeSignatureDenominatorYDelta() * head.height, metrics),
  ];
}

function layoutNumber(number: number, x: number, y: number, { style, head, digit }: StaffMetrics): Mark[] {
  const shifts =
    number < 10
      ? [style.getTimeSignatureXDelta()]
      : [style.getTimeSignatureFirstDigitXDelta(), style.getTimeSignatureSecondDigitXDelta()];
  return Array.from(String(number), (text, i) => {
    const left = x + shifts[i]! * head.height - digit.width / 2;
    // On whole pixels, so that the digits stay sharp.
    return picture(`digit ${Number(text)}`, Math.round(left), Math.floor(y - digit.height / 2), digit);
  });
}
