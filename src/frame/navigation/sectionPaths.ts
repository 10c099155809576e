import { AppSection } from "../../core/AppSection";

/** The paths of the sections on an app's home, below the app's own path. */
export const sectionPaths: Readonly<Record<AppSection, string>> = {
  [AppSection.EasyMode]: "easy",
  [AppSection.ClassicMode]: "classic",
  [AppSection.ArcadeMode]: "arcade",
  [AppSection.Polyrhythms]: "polyrhythms",
  [AppSection.FreePractice]: "freepractice",
  [AppSection.CustomTraining]: "customtraining",
  [AppSection.Achievements]: "achievements",
  [AppSection.Leaderboards]: "leaderboards",
};
