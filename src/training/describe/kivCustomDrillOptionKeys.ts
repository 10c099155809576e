import type { TextKey } from "../../core/texts/TextKey";
import { textModeOptionKeys } from "./textModeOptionKeys";

/** The texts of the choices that a custom drill of Kivrel has, each list in the order of its values. */
export const kivCustomDrillOptionKeys = {
  custom_drill_input_wheel_type_options: [
    "custom_drill_input_wheel_options_dynamic",
    "custom_drill_input_wheel_options_full_with_dynamic_tuplets",
    "custom_drill_input_wheel_options_full",
  ],
  custom_drill_mixed_meter_options: [
    "custom_drill_mixed_meter_options_equal_note_durations",
    "custom_drill_mixed_meter_options_equal_beats",
    "custom_drill_mixed_meter_options_random",
  ],
  ...textModeOptionKeys,
} satisfies Readonly<Record<string, readonly TextKey<"custom_drills">[]>>;
