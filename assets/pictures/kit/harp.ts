import { solid } from "./light";
import { curve, ease } from "./lines";
import type { Ink } from "./palette";
import { bar, disc, fill, round, series, stroke } from "./shapes";

const COLUMN = -128;
const SHOULDER = 150;

const neck = (x: number) => -180 + 100 * ease(x, -104, 70) - 30 * ease(x, 56, 160);
const soundboard = (x: number) => 172 - (x + 96) * 1.1;

/** A pedal harp from the side, its column at the left. */
export function harp(ink: Ink): string {
  const stringAt = (n: number) => -98 + n * 13;
  const strings = series(17, (n) =>
    stroke(
      `M${stringAt(n)} ${round(neck(stringAt(n)))}V${round(soundboard(stringAt(n)) + 6)}`,
      ink.spark,
      round(5.5 - n / 8),
    ),
  );
  const frame = solid(
    ink,
    (ink) =>
      stroke(curve(COLUMN, SHOULDER, neck), ink.face, 30, "round") +
      fill(`M-102 180 L138 ${round(soundboard(138))} L164 -104 Q172 -84 156 -58 L-14 184 Z`, ink.face) +
      bar(COLUMN - 10, -190, 20, 374, ink.face) +
      fill(`M${COLUMN - 26} -214 h52 l-5 18 v34 l-11 22 h-20 l-11 -22 v-34 Z`, ink.face) +
      bar(COLUMN - 17, 148, 34, 34, ink.face, 6) +
      bar(-156, 176, 160, 28, ink.face, 8) +
      [-150, -30].map((x) => bar(x, 198, 28, 14, ink.face, 5)).join("") +
      // From this side three of the seven pedals are seen.
      series(3, (n) => stroke(`M0 ${184 + n * 7}L${38 - n * 5} ${180 + n * 14}`, ink.face, 6, "round")),
  );
  const pins = series(17, (n) => disc(stringAt(n), neck(stringAt(n)), 3.2, ink.gap));
  const rings = [-198, -166, 152].map((y) => bar(COLUMN - 17, y, 34, 4, ink.side)).join("");
  return strings + frame + pins + rings + stroke("M-76 174 L150 -78", ink.side, 4) + bar(-150, 180, 148, 4, ink.side);
}
