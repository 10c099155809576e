import { bar, series } from "./shapes";

const LETTERS = "CDEFGAB";

/** The lowest key, and how many naturals there are from it on. */
type Compass = readonly [lowest: string, naturals: number];

export const PIANO_COMPASS: Compass = ["A", 52];

/** The keys of an instrument as its player sees them. The origin is the middle of their far edge. */
export function manual(
  [lowest, naturals]: Compass,
  width: number,
  depth: number,
  natural: string,
  sharp: string,
): string {
  const key = width / naturals;
  const between = (n: number) => -width / 2 + (n + 1) * key;
  const hasSharp = (n: number) => !"EB".includes(LETTERS[(LETTERS.indexOf(lowest) + n) % 7]!);
  const joint = (n: number) => bar(between(n) - key * 0.06, 0, key * 0.12, depth, sharp);
  const raised = (n: number) => (hasSharp(n) ? bar(between(n) - key * 0.31, 0, key * 0.62, depth * 0.62, sharp) : "");
  return (
    bar(-width / 2 - 3, -3, width + 6, depth + 6, sharp) +
    bar(-width / 2, 0, width, depth, natural) +
    series(naturals - 1, (n) => joint(n) + raised(n))
  );
}
