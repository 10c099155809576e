import { AppSection } from "../../core/AppSection";

/** Where the sections of an app's home lead, below the app's own path. */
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
