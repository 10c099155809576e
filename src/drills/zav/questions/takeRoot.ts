import { Note } from "../../../music/pitch/Note";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { questionRoots } from "./questionRoots";

const numberOfAlteredRoots = 10;

/** Puts every root into a pool. */
export function fillWithRoots(pool: Note[]): void {
  pool.push(...questionRoots.map(([letter, alteration]) => new Note(letter, alteration)));
}

/**
 * Takes a root out of a pool, so that none comes twice before all have come. An empty pool is filled again. With
 * `startsPlain` the last ten wait, which are the altered ones as long as the pool is full.
 */
export function takeRoot(pool: Note[], startsPlain: boolean, randomInt: RandomInt): Note {
  if (pool.length === 0) fillWithRoots(pool);
  const waiting = startsPlain && pool.length > numberOfAlteredRoots ? numberOfAlteredRoots : 0;
  return pool.splice(randomInt(pool.length - waiting), 1)[0]!;
}
