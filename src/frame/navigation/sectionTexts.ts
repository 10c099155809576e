import { AppSection } from "../../core/AppSection";
import type { TextKey } from "../../core/texts/TextKey";

interface SectionTexts {
  readonly title: TextKey<"main">;
  readonly text: TextKey<"main">;
}

/** The titles of the sections in an app's home and menu, and their descriptions on the home. */
export const sectionTexts: Readonly<Record<AppSection, SectionTexts>> = {
  [AppSection.EasyMode]: { title: "easy_mode_title", text: "easy_mode_text" },
  [AppSection.ClassicMode]: { title: "classic_mode_title", text: "classic_mode_text" },
  [AppSection.ArcadeMode]: { title: "arcade_mode_title", text: "arcade_mode_text" },
  [AppSection.Polyrhythms]: { title: "polyrhythms_title", text: "polyrhythms_text" },
  [AppSection.FreePractice]: { title: "free_practice_title", text: "free_practice_text" },
  [AppSection.CustomTraining]: { title: "custom_training_title", text: "custom_training_text" },
  [AppSection.Achievements]: { title: "achievements_title", text: "achievements_text" },
  [AppSection.Leaderboards]: { title: "leaderboards_title", text: "leaderboards_text" },
};
