import type { TextKey } from "../../core/texts/TextKey";

/** The choices for a drill's name, from `CustomDrillTextMode.Automatic` on, and for its description, from `None` on. */
export const textModeOptionKeys = {
  custom_drill_name_options: ["custom_drill_name_options_automatic", "custom_drill_name_options_custom"],
  custom_drill_description_options: [
    "custom_drill_description_options_none",
    "custom_drill_description_options_automatic",
    "custom_drill_description_options_custom",
  ],
} satisfies Readonly<Record<string, readonly TextKey<"custom_drills">[]>>;
