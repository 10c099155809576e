import { displaySimpleSnack } from "../../core/snacks";
import type { DrillStats } from "../../core/stores/DrillStats";
import { formatString, getString } from "../../core/texts/getString";
import { laterThan } from "../../core/utils/laterThan";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { isBetterScore, type CustomProgramScores } from "../../drills/custom/CustomProgramScores";
import { checkForIntegrity } from "./checkForIntegrity";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import { getProgramDrillTexts } from "./programDrillTexts";
import { getChapterCompletion, isChapterUnlocked } from "./programProgress";

/** The stars of the result have their turn first. */
const congratulationDelayMs = 3000;

/** A refused result does not count at all, better or not. */
type Fate = "kept" | "beaten" | "refused";

/**
 * Keeps the result of a run when the drill has no better one, and answers what became of it. `played` is the drill as the
 * run had it: a sync may since have removed it, or changed it so that the result no longer counts. The user is told so.
 */
export function storeStatsOnlyIfBetter(
  helper: CustomProgramHelper,
  programUid: string,
  played: CustomProgramDrill,
  stats: DrillStats,
  nowMs: number,
): Fate {
  const { program, drill } = checkForIntegrity(helper, { uid: programUid, drill: played.uid }).place ?? {};
  // A lower version refuses nothing: a sync can bring back an older drill, and the result would be lost for no reason.
  if (!program || !drill || drill.scoringVersion > played.scoringVersion) {
    const { title } = getProgramDrillTexts(helper.app, played);
    const key = drill ? "custom_program_drill_updated" : "custom_program_drill_gone";
    displaySimpleSnack(formatString(key, "custom_training", { title }, helper.app));
    return "refused";
  }
  const scores = helper.getScores(programUid);
  if (!isBetterScore(stats, scores.getCurrentScore(drill))) return "beaten";

  const wasReached = getMilestone(helper, program, drill, scores) !== undefined;
  // A reset may have come from a device whose clock is ahead, and would take this result with it.
  scores.setScoreFromStats(drill.uid, stats, drill.scoringVersion, laterThan(program.scoresResetId, nowMs));
  storeChangedScores(helper, program);
  const milestone = getMilestone(helper, program, drill, scores);
  if (milestone && !wasReached) setTimeout(() => displaySimpleSnack(milestone), congratulationDelayMs);
  return "kept";
}

/** The congratulation on what lies behind the drill's chapter, if that has been reached. */
function getMilestone(
  { app }: CustomProgramHelper,
  program: CustomProgram,
  drill: CustomProgramDrill,
  scores: CustomProgramScores,
): string | undefined {
  const chapter = program.getDrillChapter(drill.uid);
  if (!chapter || !program.isProgressivelyUnlocked()) return undefined;
  const number = program.getChapterNumber(chapter.uid);
  const next = program.chapters[number];
  if (!next) {
    const isComplete = getChapterCompletion(program, chapter, scores) === 100;
    return isComplete ? getString("toast_custom_program_finished", "dialogs", app) : undefined;
  }
  if (!isChapterUnlocked(program, next, scores)) return undefined;
  return formatString("toast_chapter_unlocked", "dialogs", { chapter: number + 1 }, app);
}

/**
 * Removes the results of drills that are gone or are scored differently now, and answers whether there were any. It is
 * for the caller to write the program, as `changeProgram` does.
 */
export function cleanCustomProgramScores(helper: CustomProgramHelper, programUid: string): boolean {
  const program = helper.getCustomProgram(programUid);
  if (!program) return false;
  const record = helper.getScores(programUid);
  const current = new Set(program.getAllDrills().flatMap((drill) => (record.getCurrentScore(drill) ? drill.uid : [])));
  const outdated = [...record.scores.keys()].filter((uid) => !current.has(uid));
  for (const uid of outdated) record.scores.delete(uid);
  if (outdated.length > 0) program.scoresSyncId = CustomProgram.NEED_TO_SYNC;
  return outdated.length > 0;
}

/** Deletes the user's results in a program. The sync carries that to their other devices. */
export function resetCustomProgramScores(helper: CustomProgramHelper, programUid: string): void {
  const program = helper.getCustomProgram(programUid);
  if (!program) return;
  const { scores } = helper.getScores(programUid);
  // Later than every result, also than one from a device whose clock is ahead: that one would come back.
  const times = [...scores.values()].map(({ datetime }) => datetime);
  program.scoresResetId = laterThan(Math.max(program.scoresResetId, ...times));
  scores.clear();
  storeChangedScores(helper, program);
}

function storeChangedScores(helper: CustomProgramHelper, program: CustomProgram): void {
  program.scoresSyncId = CustomProgram.NEED_TO_SYNC;
  helper.markForSync();
  void helper.writeCustomProgramData(program.uid);
}
