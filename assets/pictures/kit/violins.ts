import { solid } from "./light";
import type { Ink } from "./palette";
import { bar, disc, fill, place, series, stroke } from "./shapes";

// The smallest and the largest of the family, both with the neck to the right and the lowest string at the top.

const BRIDGE = -142;
const NUT = 192;

/** One half of a body, from the tail over both corners to where the shoulder begins. */
const BOUTS =
  "M-300 1 C-300 -66 -272 -106 -222 -106 C-190 -106 -178 -86 -156 -94 L-151 -85 C-166 -62 -140 -58 -112 -59 " +
  "C-86 -60 -72 -62 -81 -78 L-75 -85 C-58 -75 -44 -86 -16 -86";
const ROUND_SHOULDER = "C30 -86 56 -50 56 1 Z";
const SLOPING_SHOULDER = "C24 -86 26 -30 82 -16 V1 Z";

const bothHalves = (half: string) => `${half}<g transform="scale(1 -1)">${half}</g>`;

const atBridge = (n: number) => (n - 1.5) * 14;
const atNut = (n: number) => (n - 1.5) * 8;
const straight = (n: number) => `M${BRIDGE} ${atBridge(n)}L${NUT} ${atNut(n)}`;

function outline(ink: Ink, shoulder: string): string {
  const peg = (x: number, side: number) =>
    bar(x - 3, side < 0 ? -30 : 0, 6, 30, ink.face) + disc(x, side * 36, 10, ink.face);
  return (
    bothHalves(fill(BOUTS + shoulder, ink.face)) +
    bar(40, -16, 226, 32, ink.face, 6) +
    series(4, (n) => peg(208 + n * 13, n % 2 ? 1 : -1)) +
    bar(260, -19, 32, 38, ink.face, 12) +
    bar(269, -27, 14, 54, ink.face, 6)
  );
}

function fittings(ink: Ink): string {
  const fHole =
    stroke("M-182 -62 C-194 -44 -166 -42 -144 -42 S-98 -46 -104 -33", ink.gap, 5.5, "round") +
    disc(-179, -61, 7, ink.gap) +
    disc(-107, -33, 5.5, ink.gap);
  const fingerboard = fill(`M-84 -28 L${NUT} -17 V17 L-84 28 Z`, ink.gap);
  const tailpiece = fill("M-298 -7 C-250 -10 -230 -24 -200 -24 Q-190 0 -200 24 C-230 24 -250 10 -298 7 Z", ink.gap);
  const pegbox = bar(NUT + 5, -10, 56, 20, ink.gap, 5) + bar(262, -8, 28, 3, ink.side) + bar(262, 5, 28, 3, ink.side);
  return bothHalves(fHole) + fingerboard + tailpiece + pegbox + bar(BRIDGE - 4, -31, 8, 62, ink.side, 3);
}

/** Edged with the dark, or amber would be lost on ivory. */
const string = (ink: Ink, way: string, colour: string, width = 4) =>
  stroke(way, ink.gap, width + 3.5, "round") + stroke(way, colour, width, "round");

const behindBridge = (n: number) => `M-204 ${(n - 1.5) * 11}L${BRIDGE} ${atBridge(n)}`;

/** With its bow, whose frog is on the side of the E string. */
export function violin(ink: Ink, turn: number): string {
  const body = solid(ink, (ink) => place(0, 0, outline(ink, ROUND_SHOULDER), { turn }));
  const chinRest = fill(
    "M-294 -20 C-294 -56 -280 -84 -258 -84 C-232 -82 -236 -40 -258 -26 Q-278 -16 -294 -20 Z",
    ink.gap,
  );
  const strings = series(4, (n) => string(ink, behindBridge(n) + straight(n), ink.spark));
  const bow = (colour: string, more: number) =>
    stroke("M-122 -250 V160", colour, 4 + more) +
    stroke("M-102 -250 Q-114 -90 -98 190", colour, 7 + more, "round") +
    stroke("M-124 -262 L-102 -246 H-124 Z M-121 138 V166 H-101 V144 Z", colour, 6 + more);
  const frog = bar(-120, 142, 17, 22, ink.gap, 3);
  return body + place(0, 0, fittings(ink) + chinRest + strings + bow(ink.gap, 6) + bow(ink.face, 0) + frog, { turn });
}

/** Its top string is drawn aside and about to be let go. */
export function doubleBass(ink: Ink, turn: number): string {
  const endpin = (ink: Ink) => stroke("M-298 0 H-340", ink.face, 7, "round") + bar(-312, -9, 16, 18, ink.face, 4);
  const body = solid(ink, (ink) => place(0, 0, outline(ink, SLOPING_SHOULDER) + endpin(ink), { turn }));
  const pulled = (y: number) => `M${BRIDGE} ${atBridge(3)}L-30 ${y}L${NUT} ${atNut(3)}`;
  const resting = series(3, (n) => string(ink, behindBridge(n) + straight(n), ink.spark));
  const earlier = [34, 50].map((y) => stroke(pulled(y), ink.side, 3)).join("");
  return (
    body +
    place(0, 0, fittings(ink) + resting + earlier + string(ink, behindBridge(3) + pulled(68), ink.spark, 7), { turn })
  );
}
