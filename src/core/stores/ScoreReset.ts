import { getTimeOfUID } from "../utils/uids";

/**
 * One deletion of all scores. The devices that have yet to hear of it lose what its device knew: that was what the user
 * wanted to be rid of. Only for a result that it did not know do the clocks say which of the two was later.
 */
export interface ScoreReset {
  /** The `lastResetUID` that it had. */
  readonly uid: string;
  /** When it was made, by the clock of its device. */
  readonly timeMs: number;
  /**
   * The times of the known results that lie after `timeMs`, because another clock is or was ahead. Missing for a reset by
   * an earlier version of the suite.
   */
  readonly knownLater?: readonly number[];
}

interface NotedResets {
  readonly lastResetUID: string;
  readonly scoreResets?: readonly ScoreReset[];
}

/** All that a side has heard of. Earlier versions of the suite note only the last one, and with it the latest time. */
export function listScoreResets({ lastResetUID, scoreResets = [] }: NotedResets): readonly ScoreReset[] {
  if (!lastResetUID || scoreResets.some(({ uid }) => uid === lastResetUID)) return scoreResets;
  return [...scoreResets, { uid: lastResetUID, timeMs: getTimeOfUID(Number(lastResetUID)) }];
}
