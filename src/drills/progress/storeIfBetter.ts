import type { AppDataState } from "../../core/stores/AppDataState";
import type { AppId } from "../../core/AppId";
import type { DrillStats } from "../../core/stores/DrillStats";
import { changeProgress } from "./changeProgress";
import { updateProgress } from "./updateProgress";

/** The part of a result that decides whether another run was better. */
type Result = Pick<DrillStats, "score" | "averageResponseTime">;

/**
 * Keeps a run, and all that follows from it, when it is better than the one before: by its score, or at the same score
 * by its speed. `write` puts it into the state being built.
 */
export function storeIfBetter(
  app: AppId,
  previous: Result,
  run: Result,
  nowMs: number,
  write: (state: AppDataState) => void,
): boolean {
  const isFaster = run.score === previous.score && run.averageResponseTime < previous.averageResponseTime;
  if (run.score <= previous.score && !isFaster) return false;

  changeProgress(app, "SetDrillStats", (state) => {
    write(state);
    updateProgress(app, state, nowMs);
  });
  return true;
}
