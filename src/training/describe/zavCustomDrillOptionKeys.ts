/*
 * Lists the text keys for the choices of each option, in an order that carries their meaning.
 * nameOption in describeZavDrill picks a list by name and a row by number, so moving or inserting
 * an entry changes the words shown for drills already stored. In the list of directions, for
 * example, row 1 is descending. `satisfies` checks the keys yet keeps the names of the lists, from
 * which nameOption takes its parameter type.
 */
import type { TextKey } from "../../core/texts/TextKey";
import { textModeOptionKeys } from "./textModeOptionKeys";

/**
 * Row 0 is no and row 1 is yes, so an option stored as 0 or 1 is its own row. The declared type
 * keeps the entries from widening to plain strings, which `satisfies` below would reject.
 */
const noOrYes: readonly TextKey<"custom_drills">[] = ["custom_drill_option_no", "custom_drill_option_yes"];

/** The texts of the choices that a custom drill of Zavelin has, each list in the order of its values. */
export const zavCustomDrillOptionKeys = {
  custom_drill_key_modes: ["custom_drill_key_mode_option_major", "custom_drill_key_mode_option_minor"],
  custom_drill_lowest_notes: [
    "custom_drill_lowest_note_option_tonic",
    "custom_drill_lowest_note_option_second_below",
    "custom_drill_lowest_note_option_fourth_below",
    "custom_drill_lowest_note_option_fifth_below",
    "custom_drill_lowest_note_option_octave_below",
  ],
  custom_drill_highest_notes: [
    "custom_drill_highest_note_option_fifth_above",
    "custom_drill_highest_note_option_seventh_above",
    "custom_drill_highest_note_option_octave_above",
    "custom_drill_highest_note_option_twelfth_above",
    "custom_drill_highest_note_option_fifteenth_above",
  ],
  custom_drill_moves: ["custom_drill_moves_option_easy", "custom_drill_moves_option_hard"],
  custom_drill_chord_densities: ["custom_drill_chord_density_option_3", "custom_drill_chord_density_option_4"],
  custom_drill_chord_positions: ["custom_drill_chord_position_option_close", "custom_drill_chord_position_option_open"],
  custom_drill_modes: [
    "custom_drill_mode_option_melodic",
    "custom_drill_mode_option_harmonic",
    "custom_drill_mode_option_random",
    "custom_drill_mode_option_melodic_then_harmonic",
    "custom_drill_mode_option_harmonic_then_melodic",
  ],
  custom_drill_directions: [
    "custom_drill_direction_option_ascending",
    "custom_drill_direction_option_descending",
    "custom_drill_direction_option_random",
  ],
  custom_drill_scale_directions: [
    "custom_drill_scale_direction_option_ascending",
    "custom_drill_scale_direction_option_descending",
    "custom_drill_scale_direction_option_random",
  ],
  custom_drill_fixed_root: noOrYes,
  custom_drill_with_inversions: noOrYes,
  custom_drill_compounds: noOrYes,
  ...textModeOptionKeys,
} satisfies Readonly<Record<string, readonly TextKey<"custom_drills">[]>>;
