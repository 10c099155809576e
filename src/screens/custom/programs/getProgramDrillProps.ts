/*
 * Builds what the drill page needs to run a drill of a custom program, with a callback that stores
 * the result. Program, chapter and drill are fixed when the object is made, while the callback
 * looks up the helper and the scores when it is called.
 */
import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { getFullSyncTypeForApp } from "../../../core/SyncType";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../../drills/custom/CustomProgramDrill";
import type { CustomProgramDrillProps } from "../../../drills/DrillProps";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import { storeStatsOnlyIfBetter } from "../../../training/programs/programResults";

/** The properties of a program's drill for the drill page. Made once for a run: a sync may replace the records. */
export function getProgramDrillProps(
  app: AppId,
  program: CustomProgram,
  drill: CustomProgramDrill,
): CustomProgramDrillProps {
  return {
    app,
    type: DrillMode.CustomProgramDrill,
    customProgram: program,
    customProgramChapter: program.getDrillChapter(drill.uid),
    customProgramDrill: drill,
    keepResult(stats, nowMs) {
      const helper = getCustomProgramHelper(app);
      // Has to be read before the new result is stored, or the caller could get the new score back
      // as the previous one.
      const previous = helper.getScores(program.uid).getCurrentScore(drill);
      const fate = storeStatsOnlyIfBetter(helper, program.uid, drill, stats, nowMs);
      if (fate === "refused") return fate;
      if (fate === "kept") App.getAPIHelper().launchBackgroundSyncIfNeeded(getFullSyncTypeForApp(app));
      // Where the program has no stars, the earlier ones are reported as 0.
      return previous && { ...previous, stars: program.areStarsEnabled() ? previous.stars : 0 };
    },
  };
}
