import { EAR, headphones } from "../kit/headphones";
import { FOCUS, MIDDLE, WIDTH, type Drawing } from "../kit/light";
import { SPACE, curve, ease, fiveLines, staff } from "../kit/lines";
import type { Ink } from "../kit/palette";
import { fill, place } from "../kit/shapes";
import { triangle } from "../kit/triangle";
import { tuningFork } from "../kit/tuningFork";

/** The fork sets the five lines ringing. */
export function fork(ink: Ink): string {
  const tip = 580;
  const end = tip - 34;
  const ring = (n: number) =>
    curve(0, end, (x) => MIDDLE + n * SPACE + 15 * Math.exp(-(((end - x) / 190) ** 2)) * Math.sin((end - x) / 13), 3);
  return fiveLines(ink, ring, 0) + place(tip, MIDDLE, tuningFork(ink));
}

/** Five lines go in at one ear, and between the ears they are sound. */
export function listening(ink: Ink): string {
  // The widest header shows a band of 200.
  const scale = 0.78;
  const ear = MIDDLE + 32;
  const reach = EAR * scale;
  const apart = 24 * scale;
  const y = (n: number, x: number) => {
    const outside = Math.abs(x - FOCUS) - reach;
    if (outside < 0) return ear + n * apart * Math.cos((3 * Math.PI * (x - FOCUS + reach)) / reach);
    const cable = ear + n * apart;
    return cable + (MIDDLE + n * SPACE - cable) * ease(outside, 60, 300);
  };
  return fiveLines(ink, (n) => curve(0, WIDTH, (x) => y(n, x), 2), -2) + place(FOCUS, ear, headphones(ink), { scale });
}

export const firstSound = (ink: Ink) => staff(ink) + place(FOCUS - 10, MIDDLE + 6, triangle(ink), { scale: 0.76 });

/** A string swinging in equal parts, with the places that it has come from. Level 3 is the third harmonic. */
export const harmonic =
  (parts: number): Drawing =>
  (ink) => {
    // The sounding line rises where the light falls.
    const up = Math.sin((parts * Math.PI * FOCUS) / WIDTH) > 0 ? -1 : 1;
    const swing = (n: number) =>
      curve(0, WIDTH, (x) => MIDDLE + up * n * SPACE * Math.sin((parts * Math.PI * x) / WIDTH));
    return (
      fill(swing(2) + "L" + swing(-2).slice(1).split("L").reverse().join("L") + "Z", ink.trace) +
      fiveLines(ink, swing, 2)
    );
  };
