import { solid } from "./light";
import { manual, PIANO_COMPASS } from "./manual";
import type { Ink } from "./palette";
import { bar, disc, fill, place, round, series, stroke } from "./shapes";

const SIDES = [-1, 1];

/** From the front, where alone it shows its strings: its panels are taken off, as for the tuner. */
export function uprightPiano(ink: Ink): string {
  const body = solid(
    ink,
    (ink) =>
      bar(-208, -190, 416, 18, ink.face, 6) +
      bar(-194, -176, 388, 356, ink.face) +
      SIDES.map((side) => bar(side * 190 - 26, 172, 52, 20, ink.face, 6)).join(""),
  );
  const upper = fill("M-172 -22 V-124 Q-172 -154 -142 -154 H142 Q172 -154 172 -124 V-22 Z", ink.gap);
  const upperStrings =
    series(7, (n) => stroke(`M${-152 + n * 15} -138 L${-128 + n * 15} -22`, ink.spark, 6)) +
    series(14, (n) => stroke(`M${-18 + n * 13} -138 L${-28 + n * 13.8} -22`, ink.spark, 3.5));
  const hammers = series(24, (n) => bar(-165 + n * 13.9, -76, 10, 24, ink.face, 4)) + bar(-172, -46, 344, 9, ink.side);
  const lower = bar(-150, 78, 300, 78, ink.gap, 10);
  const lowerStrings =
    series(12, (n) => stroke(`M${-56 + n * 16} 78 L${-124 + n * 20} ${round(148 - n * 4.5)}`, ink.spark, 3.5)) +
    series(7, (n) => stroke(`M${-104 + n * 15} 78 L${-24 + n * 24} 146`, ink.spark, 6));
  const keybed = solid(ink, (ink) => bar(-214, -12, 428, 70, ink.face, 10));
  const leg = (x: number) =>
    bar(x - 7, 60, 14, 112, ink.side) + disc(x, 90, 14, ink.side) + bar(x - 13, 152, 26, 9, ink.side, 4);
  const pedals = SIDES.map((side) => bar(side * 22 - 9, 166, 18, 32, ink.side, 8)).join("");
  const keys = place(0, 0, manual(PIANO_COMPASS, 384, 44, ink.face, ink.gap));
  return body + upper + upperStrings + hammers + lower + lowerStrings + leg(-174) + leg(174) + keybed + keys + pedals;
}
