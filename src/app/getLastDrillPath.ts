import { AppConfig } from "../core/AppConfig";
import { AppId } from "../core/AppId";
import { AppSection } from "../core/AppSection";
import type { HomeEntry } from "../core/stores/User";
import { ClassicModeDrill } from "../drills/ClassicModeDrill";
import * as classicNumbering from "../drills/classicNumbering";
import { EasyDrill } from "../drills/EasyDrill";
import * as easyNumbering from "../drills/easyNumbering";
import * as classicProgress from "../drills/progress/classicProgress";
import * as easyProgress from "../drills/progress/easyProgress";
import { getCustomProgramHelper } from "../training/programs/customProgramHelpers";
import { getChapter5StarsCompletion } from "../training/programs/programProgress";

/** The path, below the app's own, to the chapter of the last drill, or to the next chapter when that is done. */
export function getLastDrillPath(
  app: AppId,
  lastDrill: number,
  lastCustomProgramDrill: string,
  homeSections: readonly HomeEntry[],
): string | undefined {
  const inProgram = getPathInProgram(app, lastCustomProgramDrill);
  if (inProgram) return inProgram;
  // A number may come from a device with another version of the app, so it is not taken for granted.
  const easyNumber = app === AppId.ZAV ? lastDrill - AppConfig[AppId.ZAV].easyModeDrillNumberDelta : 0;
  if (easyNumber > 0) {
    if (!homeSections.includes(AppSection.EasyMode) || !easyNumbering.isAValidDrill(easyNumber)) return undefined;
    const { chapter } = goOnFrom(new EasyDrill(easyNumber), (drill) =>
      easyProgress.getChapter5StarsCompletionPercentage(drill.chapter),
    );
    return `easy/${chapter}`;
  }
  if (!homeSections.includes(AppSection.ClassicMode) || !classicNumbering.isAValidDrill(app, lastDrill))
    return undefined;
  const { level, chapter } = goOnFrom(new ClassicModeDrill(app, lastDrill), (drill) =>
    classicProgress.getChapter5StarsCompletionPercentage(app, drill.level, drill.chapter),
  );
  return `classic/${level}/${chapter}`;
}

/** From "<program uid>/<drill uid>". Nothing when the program is gone, or has not been read yet. */
function getPathInProgram(app: AppId, lastCustomProgramDrill: string): string | undefined {
  const [programUid, drillUid, ...rest] = lastCustomProgramDrill.split("/");
  if (!programUid || drillUid === undefined || rest.length > 0) return undefined;
  const helper = getCustomProgramHelper(app);
  const program = helper.getAvailableProgram(programUid);
  if (!program) return undefined;
  const programPath = `customtraining/customprogram/${encodeURIComponent(programUid)}`;
  const chapter = program.getDrillChapter(drillUid);
  if (!chapter) return programPath;
  const nextDrill = program.getNextDrill(drillUid);
  const nextChapter = (nextDrill && program.getDrillChapter(nextDrill.uid)) ?? chapter;
  const isPerfect = (one: typeof chapter) =>
    getChapter5StarsCompletion(program, one, helper.getScores(programUid)) === 100;
  return `${programPath}/chapter/${(isPerfect(chapter) && !isPerfect(nextChapter) ? nextChapter : chapter).uid}`;
}

/** The next drill, when it begins a new chapter and the one before leaves nothing to gain. */
function goOnFrom<Drill extends { getNextDrill(): Drill | undefined }>(
  drill: Drill,
  getChapterPercentage: (drill: Drill) => number,
): Drill {
  const next = drill.getNextDrill();
  return next && getChapterPercentage(drill) === 100 && getChapterPercentage(next) < 100 ? next : drill;
}
