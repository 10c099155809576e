import type { AppDataState } from "../../core/stores/AppDataState";
import { AppId } from "../../core/AppId";
import { formatString, getString } from "../../core/texts/getString";
import type { ChapterState, ClassicModeState, EasyModeState } from "../../core/stores/modeStates";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { displaySimpleSnack } from "../../core/snacks";
import { Achievements } from "./Achievements";
import { getPlaceOfChapter, getTotalNumberOfDrills } from "../classicNumbering";
import * as easyNumbering from "../easyNumbering";
import { showAchievementUnlockToast } from "./showAchievementUnlockToast";

/** Leaves the user the time to look at the result first. */
const openingDelayMs = 3000;

/** Tells the user what a change has unlocked. A merge from the cloud changes the same records and stays silent. */
export function announceProgress(app: AppId, before: AppDataState, after: AppDataState): void {
  for (const id of Achievements.getAchievementIds(app)) {
    const isUnlockedIn = ({ achievementsState }: AppDataState) =>
      Achievements.isAchievementUnlockedInState(app, achievementsState, id);
    if (isUnlockedIn(after) && !isUnlockedIn(before)) showAchievementUnlockToast(app, id);
  }
  // Only Zavelin closes chapters, and only to those who have not asked for free progression.
  if (app !== AppId.ZAV || SettingsStore.getState()[AppId.ZAV].freeProgression) return;
  for (const text of [...describeClassicMode(before, after), ...describeEasyMode(before, after)]) {
    setTimeout(() => displaySimpleSnack(text), openingDelayMs);
  }
}

function describeClassicMode({ classicModeState: before }: AppDataState, { classicModeState: after }: AppDataState) {
  const texts = getNewlyUnlocked(before.chapters, after.chapters).map((key) => {
    const { level, chapter } = getPlaceOfChapter(AppId.ZAV, key);
    return chapter === 1
      ? formatString("toast_level_unlocked", "dialogs", { level })
      : formatString("toast_level_chapter_unlocked", "dialogs", { level, chapter });
  });
  const isFinished = (state: ClassicModeState) => state.completion === getTotalNumberOfDrills(AppId.ZAV);
  if (isFinished(after) && !isFinished(before)) texts.push(getString("toast_classic_finished", "dialogs"));
  return texts;
}

function describeEasyMode({ easyModeState: before }: AppDataState, { easyModeState: after }: AppDataState) {
  const texts = getNewlyUnlocked(before.chapters, after.chapters).map((chapter) =>
    formatString("toast_chapter_unlocked", "dialogs", { chapter }),
  );
  const isFinished = (state: EasyModeState) => state.completion === easyNumbering.getTotalNumberOfDrills();
  if (isFinished(after) && !isFinished(before)) texts.push(getString("toast_easy_finished", "dialogs"));
  return texts;
}

type Chapters = Readonly<Record<number, ChapterState>>;

function getNewlyUnlocked(before: Chapters, after: Chapters): number[] {
  return Object.keys(after)
    .map(Number)
    .filter((key) => after[key]!.unlocked && !before[key]?.unlocked);
}
