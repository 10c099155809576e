/** How a drill of any app gets its name (from `CustomDrillTextMode.Automatic` on) and its description (from `None` on). */
export const textModeOptionKeys = {
  custom_drill_name_options: ["custom_drill_name_options_automatic", "custom_drill_name_options_custom"],
  custom_drill_description_options: [
    "custom_drill_description_options_none",
    "custom_drill_description_options_automatic",
    "custom_drill_description_options_custom",
  ],
};
