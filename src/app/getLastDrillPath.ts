import { AppConfig } from "../core/AppConfig";
import { AppId } from "../core/AppId";
import { AppSection } from "../core/AppSection";
import type { HomeEntry } from "../core/stores/User";
import { ClassicModeDrill } from "../drills/ClassicModeDrill";
import { EasyDrill } from "../drills/EasyDrill";

/**
 * Where the home of an app goes on, below the app's own path: the chapter of the drill that was opened last, or the next
 * one when that is done. Nothing records program drills yet; once something does, the way leads to the program.
 */
export function getLastDrillPath(
  app: AppId,
  lastDrill: number,
  _lastCustomProgramDrill: string,
  homeSections: readonly HomeEntry[],
): string | undefined {
  // A number may come from a device with another version of the app, so it is not taken for granted.
  const easyNumber = app === AppId.ZAV ? lastDrill - AppConfig[AppId.ZAV].easyModeDrillNumberDelta : 0;
  if (easyNumber > 0) {
    if (!homeSections.includes(AppSection.EasyMode) || !EasyDrill.isAValidDrill(easyNumber)) return undefined;
    const { chapter } = goOnFrom(new EasyDrill(easyNumber), (drill) =>
      EasyDrill.getChapter5StarsCompletionPercentage(drill.chapter),
    );
    return `easy/${chapter}`;
  }
  if (!homeSections.includes(AppSection.ClassicMode) || !ClassicModeDrill.isAValidDrill(app, lastDrill))
    return undefined;
  const { level, chapter } = goOnFrom(new ClassicModeDrill(app, lastDrill), (drill) =>
    ClassicModeDrill.getChapter5StarsCompletionPercentage(app, drill.level, drill.chapter),
  );
  return `classic/${level}/${chapter}`;
}

/** The next drill, when it begins a new chapter and the one before leaves nothing to gain. */
function goOnFrom<Drill extends { getNextDrill(): Drill | undefined }>(
  drill: Drill,
  getChapterPercentage: (drill: Drill) => number,
): Drill {
  const next = drill.getNextDrill();
  return next && getChapterPercentage(drill) === 100 && getChapterPercentage(next) < 100 ? next : drill;
}
