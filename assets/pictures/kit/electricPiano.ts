import { solid } from "./light";
import { manual } from "./manual";
import type { Ink } from "./palette";
import { bar, disc, place, round, series } from "./shapes";

const TONE_BARS = 30;

/** Seen from above without its cover: 73 keys from E to E, and a row of tone bars in place of strings. */
export function electricPiano(ink: Ink, turn: number): string {
  const body = solid(ink, (ink) => place(0, 0, bar(-262, -146, 524, 292, ink.face, 22), { turn }));
  const length = (n: number) => round(30 + 78 * (1 - n / (TONE_BARS - 1)) ** 1.6);
  const x = (n: number) => -229 + n * 15.8;
  const toneBars = series(
    TONE_BARS,
    (n) => bar(x(n) - 4.5, -6 - length(n), 9, length(n), ink.spark, 3) + disc(x(n), -17 - length(n), 4.5, ink.side),
  );
  const rail = bar(-244, 14, 488, 30, ink.side, 4) + [-218, -186].map((at) => disc(at, 29, 10, ink.gap)).join("");
  const keys = place(0, 54, manual(["E", 43], 482, 80, ink.face, ink.gap));
  return body + place(0, 0, bar(-244, -132, 488, 138, ink.gap, 10) + toneBars + rail + keys, { turn });
}
