import { solid } from "./light";
import { manual } from "./manual";
import type { Ink } from "./palette";
import { bar, disc, fill, place, round, series, stroke } from "./shapes";

const SPINE = -124;
const TAIL = -58;
const CHEEK = 124;

/** How long the case is at a place between tail and cheek: the strings double their length with every octave. */
const bentSide = (y: number) => round(-64 + 330 * ((CHEEK - y) / (CHEEK - TAIL)) ** 2.1 + (CHEEK - y) * 0.1);

/** The case, or what lies so far inside its edge. */
function wing(from: number, inset: number): string {
  const side = series(27, (n) => {
    const y = TAIL + ((CHEEK - TAIL) * n) / 26;
    return `L${round(bentSide(y) - inset * 0.9)} ${round(y - inset)}`;
  });
  return `M${from} ${SPINE + inset} H${318 - inset * 1.7} ${side} H${from} Z`;
}

/** Seen from above without its lid, keys to the left: two manuals of five octaves, with dark naturals. */
export function harpsichord(ink: Ink, turn: number): string {
  const body = solid(ink, (ink) => place(0, 0, fill(wing(-290, 0), ink.face), { turn }));
  const strings = series(17, (n) => {
    const y = SPINE + 24 + n * 12.4;
    const end = Math.min(274 - n * 6, bentSide(Math.max(TAIL, y + 20)) - 20);
    return stroke(`M-160 ${round(y)}H${end}`, ink.spark, 3.5, "round");
  });
  const rose = disc(-52, -38, 27, ink.side) + disc(-52, -38, 19, ink.gap) + disc(-52, -38, 9, ink.side);
  const jackRail = bar(-140, SPINE + 10, 16, CHEEK - SPINE - 20, ink.face);
  const keysAt = (x: number) => place(x, 0, manual(["F", 36], 216, 45, ink.gap, ink.face), { turn: 90 });
  const inside = fill(wing(-172, 13), ink.gap) + rose + strings + jackRail;
  return body + place(0, 0, inside + keysAt(-186) + keysAt(-238), { turn });
}
