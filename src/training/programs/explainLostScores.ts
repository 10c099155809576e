import type { AppId } from "../../core/AppId";
import { displaySimpleSnack } from "../../core/snacks";
import { DataStore } from "../../core/stores/DataStore";
import { formatString } from "../../core/texts/getString";
import type { TextKey } from "../../core/texts/TextKey";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { getProgramDrillTexts } from "./programDrillTexts";

/** A new rule of the program can cost the scores in all of its drills. */
const mostTitles = 3;

/**
 * Tells a member what a new version of a program has cost them: `lost` has the uids of the drills. The program and the
 * drills are named, because the member may be playing another one.
 */
export function explainLostScores(
  app: AppId,
  before: CustomProgram,
  after: CustomProgram,
  lost: readonly string[],
): void {
  const changed = after.getAllDrills().filter(({ uid }) => lost.includes(uid));
  const gone = lost.filter((uid) => !changed.some((drill) => drill.uid === uid));
  const removed = before.getAllDrills().filter(({ uid }) => gone.includes(uid));
  tell(app, "custom_program_scores_outdated", after, changed);
  tell(app, "custom_program_scores_gone", after, removed);
}

function tell(
  app: AppId,
  key: TextKey<"custom_training">,
  program: CustomProgram,
  drills: readonly CustomProgramDrill[],
): void {
  if (drills.length === 0) return;
  const titles = [...new Set(drills.map((drill) => getProgramDrillTexts(app, drill).title))];
  const shown = titles.length > mostTitles ? [...titles.slice(0, mostTitles), "…"] : titles;
  const values = { program: program.getDisplayName(DataStore.getState().user.uid), drills: shown.join(", ") };
  displaySimpleSnack(formatString(key, "custom_training", values, app));
}
