import { solid } from "./light";
import type { Ink } from "./palette";
import { bar, disc, fill } from "./shapes";

/** Lies on its side; the origin is between the tips of the prongs, which lie on the second and fourth staff line. */
export const tuningFork = (ink: Ink) =>
  solid(
    ink,
    (ink) =>
      fill("M0 -48 H214 A48 48 0 0 1 214 48 H0 V24 H212 A24 24 0 0 0 212 -24 H0 Z", ink.face) +
      bar(254, -9, 100, 18, ink.face) +
      disc(360, 0, 18, ink.face),
  );
