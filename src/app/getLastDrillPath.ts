import { AppConfig } from "../core/AppConfig";
import { AppId } from "../core/AppId";
import { AppSection } from "../core/AppSection";
import type { HomeEntry } from "../core/User";

/**
 * Where the home of an app goes on, below the app's own path: the chapter of the drill that was opened last. Nothing
 * records program drills or finished chapters yet; once something does, the way leads to the program or the next chapter.
 */
export function getLastDrillPath(
  app: AppId,
  lastDrill: number,
  _lastCustomProgramDrill: string,
  homeSections: readonly HomeEntry[],
): string | undefined {
  const easyDrill = app === AppId.ZAV ? lastDrill - AppConfig[AppId.ZAV].easyModeDrillNumberDelta : 0;
  if (easyDrill > 0) {
    return homeSections.includes(AppSection.EasyMode) ? `easy/${Math.floor(easyDrill / 10)}` : undefined;
  }
  if (lastDrill <= 0 || !homeSections.includes(AppSection.ClassicMode)) return undefined;
  // A number holds level, chapter and drill: with one digit each in Zavelin, with two in the other apps.
  const base = app === AppId.ZAV ? 10 : 100;
  const chapterNumber = Math.floor(lastDrill / base);
  return `classic/${Math.floor(chapterNumber / base)}/${chapterNumber % base}`;
}
