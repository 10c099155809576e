import "fake-indexeddb/auto";
import { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { createDrillStats } from "../../core/stores/DrillStats";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import { clearCustomProgramsLocalData, getCustomProgramHelper } from "./customProgramHelpers";
import { storeStatsOnlyIfBetter } from "./programResults";

/** The app's own store, read, with these programs and nothing else. The app's data is cleared too. */
export async function programStoreForTests(
  programs: readonly CustomProgram[],
  app = AppId.ZAV,
): Promise<CustomProgramHelper> {
  const helper = getCustomProgramHelper(app);
  getAppDataStore(app).dispatch({ type: "ClearAllData" });
  await clearCustomProgramsLocalData(app);
  for (const program of programs) await helper.putProgram(program);
  return helper;
}

/** Ends a run of a drill of the program "p", and answers whether its result was kept. */
export function playForTests(helper: CustomProgramHelper, drillUid: string, stars = 5, score = 100, ms = 500): boolean {
  const drills = helper.getCustomProgram("p")!.getAllDrills();
  const stats = { ...createDrillStats(helper.app), stars, score, averageResponseTime: ms };
  const played = drills.find(({ uid }) => uid === drillUid)!;
  return storeStatsOnlyIfBetter(helper, "p", played, stats, Date.now()) === "kept";
}
