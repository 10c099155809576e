import type { CloudSlotState } from "../../../core/stores/CloudSyncState";
import type { ModeDrillStats } from "../../../core/stores/modeStates";
import { listScoreResets, type ScoreReset } from "../../../core/stores/ScoreReset";
import { readText, type CloudSlot } from "../CloudSlot";

export const scoreResetsKey = "scoreResets";

/** What each side has to delete, because only the other one has heard of a reset. */
export interface ScoreResetComparison {
  readonly isDeletedHere: (result: Pick<ModeDrillStats, "lastUpdated" | "isSent">) => boolean;
  /** By the time at which a result was reached. */
  readonly isDeletedInCloud: (timeMs: number) => boolean;
  /** Those that both have heard of from now on. */
  readonly resets: readonly ScoreReset[];
}

/** For a device that `isNew` to the slot as in `compareResets`. */
export function compareScoreResets(own: CloudSlotState, cloud: CloudSlot, isNew: boolean): ScoreResetComparison {
  const lastResetUID = readText(cloud, "lastResetUID");
  const scoreResets = readScoreResets(readText(cloud, scoreResetsKey));
  const [here, there] = [listScoreResets(own), listScoreResets({ scoreResets, lastResetUID })];
  const news = there.filter((reset) => !isHeard(here, reset));
  const isDeletedByNews = isDeletedBy(news);
  // Whoever brings a reset into the cloud judges all that is there, and what they leave comes from there. Earlier versions
  // of the suite leave nothing.
  const isCloudJudged = news.some(({ knownLater }) => knownLater);
  return {
    isDeletedHere: ({ lastUpdated, isSent }) => !isNew && ((isCloudJudged && isSent) || isDeletedByNews(lastUpdated)),
    isDeletedInCloud: isDeletedBy(here.filter((reset) => !isHeard(there, reset))),
    resets: [...here, ...news],
  };
}

/** An earlier version of the suite has followed all resets up to the one that it names. */
const isHeard = (resets: readonly ScoreReset[], { uid }: ScoreReset) =>
  resets.some((reset) => reset.uid === uid || (!reset.knownLater && Number(uid) < Number(reset.uid)));

const isDeletedBy = (resets: readonly ScoreReset[]) => (resultMs: number) =>
  resets.some(({ timeMs, knownLater }) => resultMs <= timeMs || knownLater?.includes(resultMs));

/** Undefined when an earlier version of the suite has written the slot. */
function readScoreResets(text: string): readonly ScoreReset[] | undefined {
  try {
    return JSON.parse(text) as readonly ScoreReset[];
  } catch {
    return undefined;
  }
}
