import { levelsPerSecond, measureLevels, raiseLevels } from "../levels";

/** So many levels to both sides count for each: slow beats within a note must not be evened out. */
const neighbours = 5;
/** The stroke itself may fall by so much before anything is raised. */
const strokeDecibels = 3;

export interface Slowing {
  /** Of each decibel that the note would lose, so much is really lost. */
  remainingLoss: number;
  /** By how many decibels its end is raised at most. */
  most: number;
}

/** Lets a note die away more slowly, so that it can be listened into. */
export function slowDecay(sides: readonly Float32Array[], { remainingLoss, most }: Slowing): Float32Array[] {
  const levels = measureLevels(sides);
  const struck = Math.max(...levels.slice(0, levelsPerSecond));
  let raisedBy = 0;
  const raised = levels.map((_, block) => {
    const near = levels.slice(Math.max(0, block - neighbours), block + neighbours + 1);
    const level = near.reduce((sum, each) => sum + each) / near.length;
    const lost = Math.max(0, struck - strokeDecibels - level);
    // It only ever rises: what follows a beat must not sink below it.
    raisedBy = Math.max(raisedBy, Math.min(most, (1 - remainingLoss) * lost));
    return raisedBy;
  });
  return raiseLevels(sides, raised);
}
