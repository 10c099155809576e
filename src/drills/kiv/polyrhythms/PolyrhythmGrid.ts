import { MathUtils } from "../../../music/rhythm/MathUtils";

/** The common pulse of both voices of a polyrhythm. Its units are counted from 0 through the whole cycle. */
export interface PolyrhythmGrid {
  /** The notes of the second voice, which are the beats. */
  readonly beats: number;
  readonly unitsPerBeat: number;
  /** From one note of the first voice to the next. */
  readonly unitsPerNote: number;
}

export function getPolyrhythmGrid(firstNumber: number, secondNumber: number): PolyrhythmGrid {
  const units = MathUtils.lcm(firstNumber, secondNumber);
  return { beats: secondNumber, unitsPerBeat: units / secondNumber, unitsPerNote: units / firstNumber };
}

/** The unit that is heard so long after the start of a cycle, when one of the voices has a note on it. */
export function getStruckUnit(grid: PolyrhythmGrid, elapsedNanos: number, cycleNanos: number): number | undefined {
  if (elapsedNanos < 0) return undefined;
  const { beats, unitsPerBeat, unitsPerNote } = grid;
  const unit = Math.floor(((elapsedNanos % cycleNanos) * beats * unitsPerBeat) / cycleNanos);
  return unit % unitsPerBeat === 0 || unit % unitsPerNote === 0 ? unit : undefined;
}
