import { solid } from "./light";
import type { Ink } from "./palette";
import { bar, disc, fill, place, round, series, stroke } from "./shapes";

const BRIDGE = -252;
const NUT = 226;

const BODY =
  "M-62 -24 C-84 -30 -88 -58 -58 -62 C-38 -64 -22 -60 -20 -72 C-18 -90 -60 -100 -96 -94 C-126 -88 -140 -72 -168 -76 " +
  "C-200 -80 -220 -112 -266 -112 C-316 -112 -332 -60 -332 0 C-332 60 -316 112 -266 112 C-226 112 -210 82 -182 76 " +
  "C-156 70 -140 90 -112 94 C-84 98 -54 90 -54 76 C-54 64 -72 68 -88 62 C-108 54 -104 30 -84 24 Z";
const PICKGUARD =
  "M-104 -34 C-112 -58 -134 -52 -166 -50 H-226 Q-238 -50 -238 -36 V44 H-262 C-284 60 -280 92 -256 90 C-226 88 -212 64 -184 59 " +
  "C-156 54 -138 72 -112 78 C-124 60 -122 40 -104 28 Z";
const NECK = `M-100 -26 L${NUT} -21 V21 L-100 26 Z`;
const HEAD = `M${NUT} -21 Q238 -22 244 -34 L338 -6 Q352 4 342 18 Q332 28 312 26 L256 32 Q242 22 ${NUT} 21 Z`;

const fret = (n: number) => BRIDGE + (NUT - BRIDGE) / 2 ** (n / 12);
const tuner = (n: number) => [252 + n * 15.5, -18 + n * 4.8] as const;

/** Neck to the right, the low E at the top. */
export function electricGuitar(ink: Ink, turn: number): string {
  const body = solid(ink, (ink) => {
    const keys = series(6, (n) => bar(tuner(n)[0] - 1, tuner(n)[1] - 30, 11, 20, ink.face, 5));
    return place(0, 0, fill(BODY, ink.face) + fill(NECK, ink.face) + fill(HEAD, ink.face) + keys, { turn });
  });
  const frets = series(19, (n) => bar(fret(n + 1) - 1.5, -21 - n / 4, 3, 42 + n / 2, ink.side));
  const pickups = [-128, -168, -208].map((x) => bar(x - 9, -35, 18, 70, ink.face, 9)).join("");
  const knobs = series(3, (n) => disc(-208 - n * 23, 50 + n * 11, 8, ink.face));
  const string = (n: number) => `M${BRIDGE} ${(n - 2.5) * 9.6}L${NUT} ${(n - 2.5) * 7}L${tuner(n).join(" ")}`;
  const strings =
    series(6, (n) => stroke(`M${NUT} ${(n - 2.5) * 7}L${tuner(n).join(" ")}`, ink.gap, 6, "round")) +
    series(6, (n) => stroke(string(n), ink.spark, round(3.6 - n * 0.12), "round"));
  const fittings = fill(PICKGUARD, ink.gap) + fill(NECK, ink.gap) + frets + pickups + knobs;
  return body + place(0, 0, fittings + bar(BRIDGE - 16, -35, 32, 70, ink.gap, 5) + strings, { turn });
}
