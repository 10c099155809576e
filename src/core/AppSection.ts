import { AppId } from "./AppId";

/** The sections of an app's home. A school stores its choice of them, so the values stay. */
export enum AppSection {
  EasyMode = "easy_mode",
  ClassicMode = "classic_mode",
  ArcadeMode = "arcade_mode",
  Polyrhythms = "polyrhythms",
  FreePractice = "free_practice",
  CustomTraining = "custom_training",
  Achievements = "achievements",
  Leaderboards = "leaderboards",
}

/** The home and the menu of an app as they are when no school has arranged them. */
export const appSections: Readonly<Record<AppId, readonly AppSection[]>> = {
  [AppId.ZAV]: [
    AppSection.EasyMode,
    AppSection.ClassicMode,
    AppSection.ArcadeMode,
    AppSection.CustomTraining,
    AppSection.Achievements,
    AppSection.Leaderboards,
  ],
  [AppId.KIV]: [
    AppSection.ClassicMode,
    AppSection.ArcadeMode,
    AppSection.Polyrhythms,
    AppSection.FreePractice,
    AppSection.CustomTraining,
    AppSection.Achievements,
    AppSection.Leaderboards,
  ],
  [AppId.YOSK]: [
    AppSection.ClassicMode,
    AppSection.ArcadeMode,
    AppSection.CustomTraining,
    AppSection.Achievements,
    AppSection.Leaderboards,
  ],
};
