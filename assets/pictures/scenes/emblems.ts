import { FIVE } from "../kit/lines";
import { sign } from "../kit/notes";
import type { Ink } from "../kit/palette";
import { bar, disc, fill, place, stroke } from "../kit/shapes";

/** Three notes under one beam. */
export function threeNotes(ink: Ink): string {
  const notes = [
    ["#a32b30", -74, 62],
    ["#3f9a6c", -2, 50],
    ["#36778e", 70, 38],
  ] as const;
  return (
    notes
      .map(
        ([colour, x, y]) =>
          stroke(`M${x + 27} ${y - 4}V${y - 120}`, colour, 14) + place(x, y, sign("black", colour, 52)),
      )
      .join("") + fill("M-54 -78 L104 -105 V-66 L-54 -39 Z", ink.gap)
  );
}

export const tuningFork = (ink: Ink) =>
  place(
    8,
    -8,
    fill(
      "M-45 -100 H-19 V0 A19 19 0 0 0 19 0 V-100 H45 V0 A45 45 0 0 1 13 43 V92 H-13 V43 A45 45 0 0 1 -45 0 Z",
      ink.face,
    ) + disc(0, 98, 20, ink.spark),
    { turn: 30 },
  );

export const metronome = (ink: Ink) =>
  fill("M-46 50 L-24 -66 H24 L46 50 Z", ink.gap) +
  fill("M-82 94 L-38 -94 H38 L82 94 Z M-46 50 H46 L24 -66 H-24 Z", ink.face) +
  place(0, 50, stroke("M0 0 V-158", ink.spark, 15, "round") + fill("M-27 -124 H27 L19 -82 H-19 Z", ink.spark), {
    turn: 32,
  });

/** Its two dots stand on either side of the F line. */
export const bassClef = (ink: Ink) =>
  place(0, 0, sign("clefF", ink.face, 52)) + disc(62, -78, 14, ink.spark) + disc(62, -26, 14, ink.spark);

export const bassClefOnStaff = (ink: Ink) =>
  FIVE.map((n) => bar(-128, n * 52 - 4, 256, 8, ink.trace)).join("") + bassClef(ink);

/** Somebody whose picture is not known. */
export const person = (ink: Ink) =>
  disc(0, -30, 44, ink.face) + fill("M-84 128 C-84 62 -50 32 0 32 C50 32 84 62 84 128 Z", ink.face);
