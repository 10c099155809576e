import type { AppDataState } from "../../core/stores/AppDataState";
import type { AppId } from "../../core/AppId";
import { slotShouldBeUpdated } from "../../core/stores/cloudMarks";
import { SlotNumber } from "../../core/stores/SlotNumber";
import type { DrillStats } from "../../core/stores/DrillStats";
import { getTimeOfUID } from "../../core/utils/uids";
import { changeProgress } from "./changeProgress";
import { updateProgress } from "./updateProgress";

/** The part of a result that decides whether another run was better. */
type Result = Pick<DrillStats, "score" | "averageResponseTime">;

/**
 * Keeps a run, and all that follows from it, when it is better than the one before: by its score, or at the same score
 * by its speed. `write` puts it into the state being built, with the time that it gets.
 */
export function storeIfBetter(
  app: AppId,
  previous: Result,
  run: Result,
  nowMs: number,
  write: (state: AppDataState, timeMs: number) => void,
): boolean {
  const isFaster = run.score === previous.score && run.averageResponseTime < previous.averageResponseTime;
  if (run.score <= previous.score && !isFaster) return false;

  changeProgress(app, "SetDrillStats", (state) => {
    // A clock may be behind that of the device on which the last reset was made, and its time is what undoes results.
    const lastReset = Number(state.cloudSyncState.slots[SlotNumber.Progress]?.lastResetUID ?? 0);
    write(state, Math.max(nowMs, getTimeOfUID(lastReset) + 1));
    updateProgress(app, state, nowMs);
    slotShouldBeUpdated(app, SlotNumber.Progress, state);
  });
  return true;
}
