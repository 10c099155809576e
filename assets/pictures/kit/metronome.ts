import { solid } from "./light";
import type { Ink } from "./palette";
import { bar, fill, place, stroke } from "./shapes";

const PIVOT = -62;
const ARM = 226;
/** Where the arm has been, and where it is. */
const BEFORE = [-32, -16, 0, 16];
const NOW = 32;

/** Stands on its origin. */
export function metronome(ink: Ink): string {
  const arm = (angle: number, drawing: string) => place(0, PIVOT, drawing, { turn: angle });
  const stand = solid(
    ink,
    (ink) => fill("M-86 -14 L-36 -268 H36 L86 -14 Z", ink.face) + bar(-100, -18, 200, 18, ink.face, 3),
  );
  const dial =
    fill("M-50 -62 L-23 -242 H23 L50 -62 Z", ink.gap) +
    [0, 1, 2, 3, 4].map((n) => bar(-10, -218 + n * 24, 20, 3, ink.side)).join("");
  const before = BEFORE.map((angle) => arm(angle, stroke(`M0 0V${-ARM}`, ink.side, 3))).join("");
  const now = arm(
    NOW,
    stroke(`M0 0V${-ARM}`, ink.spark, 8, "round") + fill("M-22 -178 H22 L15 -136 H-15 Z", ink.spark),
  );
  return stand + dial + before + now;
}
