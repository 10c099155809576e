import { Clef } from "../../../music/pitch/Clef";

// What the classic drills ask, by places on the staff: 0 is the bottom line and 8 the top line.

/** A place, the drills from the first to the last that ask for it, and its weight in the first of them. */
type TaughtNote = readonly [position: number, firstDrill: number, lastDrill: number, weight?: number];

/** Two notes to hold on to, then a new one with every drill. Some rest while the series goes on in the other direction. */
// prettier-ignore
const introductions: Readonly<Partial<Record<Clef, readonly TaughtNote[]>>> = {
  [Clef.G2]: [[2, 1, 8], [5, 1, 8], [4, 2, 8, 2], [3, 3, 8, 2], [1, 4, 5, 3], [0, 5, 5, 3], [6, 6, 8, 3], [7, 7, 8, 3], [8, 8, 8, 5]],
  [Clef.F4]: [[3, 1, 8], [0, 1, 5], [2, 2, 6, 2], [1, 3, 5, 2], [4, 4, 8, 3], [5, 5, 8, 3], [6, 6, 8, 3], [7, 7, 8, 3], [8, 8, 8, 3]],
  [Clef.C3]: [[4, 1, 8], [1, 1, 5], [3, 2, 8, 2], [2, 3, 6, 2], [0, 4, 5, 3], [5, 5, 8, 3], [6, 6, 8, 3], [7, 7, 8, 3], [8, 8, 8, 3]],
  [Clef.C4]: [[6, 1, 8], [3, 1, 8], [5, 2, 8, 2], [4, 3, 8, 2], [2, 4, 6, 3], [1, 5, 6, 3], [0, 6, 6, 5], [7, 7, 8, 3], [8, 8, 8, 3]],
  [Clef.C1]: [[4, 1, 8], [0, 1, 5], [3, 2, 8, 2], [2, 3, 6, 2], [1, 4, 5, 3], [5, 5, 8, 3], [6, 6, 8, 3], [7, 7, 8, 3], [8, 8, 8, 3]],
  [Clef.C2]: [[2, 1, 8], [5, 1, 8], [4, 2, 8, 2], [3, 3, 8, 2], [1, 4, 5, 3], [0, 5, 5, 3], [6, 6, 8, 3], [7, 7, 8, 3], [8, 8, 8, 5]],
  [Clef.F3]: [[4, 1, 8], [1, 1, 5], [3, 2, 8, 2], [2, 3, 6, 2], [5, 4, 8, 3], [0, 5, 5, 3], [6, 6, 8, 3], [7, 7, 8, 3], [8, 8, 8, 3]],
};

/** A run of neighbouring places, and the weight of the last, which is the new one. */
type Stretch = readonly [from: number, to: number, weight?: number];

/** By drill: down to the second ledger line below the staff, then up to the second above it. */
// prettier-ignore
const ledgerLines: readonly Stretch[] = [
  [2, -1, 2], [2, -2, 3], [2, -3, 3], [2, -4, 5],
  [5, 9, 3], [5, 10, 3], [5, 11, 5], [5, 12, 6],
];

/** By drill, in the treble clef: from C4 down to D3, and from A5 up to B6. Each way ends with all that lies on it. */
// prettier-ignore
const farNotes: readonly Stretch[] = [
  [-2, -5, 2], [-2, -6, 3], [-2, -7, 3], [-2, -8, 5], [5, -8],
  [10, 13, 2], [10, 14, 3], [10, 15, 3], [10, 16, 5], [10, 17, 6], [10, 18, 7], [5, 18],
];

/** In chapters of nine drills the last asks again what the others have taught. */
const revision = 9;

export function getIntroductionPositions(clef: Clef, drill: number): number[] {
  return introductions[clef]!.flatMap(([position, firstDrill, lastDrill, weight = 1]) => {
    if (drill === firstDrill) return repeat(position, weight);
    return drill === revision || (drill > firstDrill && drill <= lastDrill) ? [position] : [];
  });
}

export function getLedgerLinePositions(drill: number): number[] {
  return drill === revision ? [...walk([2, -4]), ...walk([3, 12])] : walk(ledgerLines[drill - 1]!);
}

export function getFarPositions(drill: number): number[] {
  return walk(farNotes[drill - 1]!);
}

/** The staff, and when extended two ledger lines below and above it. */
export function getStandardPositions(isExtended: boolean): number[] {
  return isExtended ? [...walk([0, 8]), ...walk([-1, -4]), ...walk([9, 12])] : walk([0, 8]);
}

function walk([from, to, weight = 1]: Stretch): number[] {
  const before = Array.from({ length: Math.abs(to - from) }, (_, step) => from + step * Math.sign(to - from));
  return [...before, ...repeat(to, weight)];
}

const repeat = (position: number, times: number) => Array.from({ length: times }, () => position);
