/** How a dictated melody moves. Steps and limits count degrees of the scale, or semitones in a chromatic melody. */
export interface MelodyRules {
  /** With the tonic, which comes first. */
  readonly numberOfNotes: number;
  /** A step is drawn from these, so one that is there more often comes more often. */
  readonly availableMoves: readonly number[];
  /** The lowest and the highest note, counted from the tonic. */
  readonly lowLimit: number;
  readonly highLimit: number;
}

/** Takes how often each step up and each step down counts, beginning with a step of 1. */
function weighSteps(up: readonly number[], down: readonly number[]): number[] {
  const repeat = (direction: 1 | -1) => (weight: number, place: number) =>
    Array<number>(weight).fill(direction * (place + 1));
  return [...up.flatMap(repeat(1)), ...down.flatMap(repeat(-1))];
}

const easyScaleMoves = weighSteps([6, 4, 2, 2], [4, 3, 1, 1]);
const hardScaleMoves = weighSteps([6, 4, 3, 3, 2, 2], [4, 3, 2, 2, 1, 1]);
const easyChromaticMoves = weighSteps([3, 3, 2, 2, 1, 0, 1], [3, 3, 2, 2, 1, 0, 1]);
const hardChromaticMoves = weighSteps([3, 3, 2, 2, 1, 1, 1, 1, 1, 1, 1, 2], [3, 3, 2, 1, 1, 1, 1, 1, 1, 1, 1, 2]);

export function getMoves(isChromatic: boolean, isHard: boolean): readonly number[] {
  if (isChromatic) return isHard ? hardChromaticMoves : easyChromaticMoves;
  return isHard ? hardScaleMoves : easyScaleMoves;
}

export function getLimits(isChromatic: boolean, isHard: boolean): Pick<MelodyRules, "lowLimit" | "highLimit"> {
  if (isChromatic) return isHard ? { lowLimit: -12, highLimit: 19 } : { lowLimit: -5, highLimit: 7 };
  return isHard ? { lowLimit: -7, highLimit: 11 } : { lowLimit: -3, highLimit: 5 };
}

/** An arcade drill makes its melodies longer with every twenty answers, and harder once enough of them were right. */
export function getArcadeMelodyRules(isChromatic: boolean, answered: number, correct: number): MelodyRules {
  return {
    numberOfNotes: 5 + Math.floor(answered / 20),
    availableMoves: getMoves(isChromatic, correct >= 30),
    ...getLimits(isChromatic, correct >= 40),
  };
}
