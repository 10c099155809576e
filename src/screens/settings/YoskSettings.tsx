/*
 * Declares the rows of one app's settings and lays them out in sections. The rows are components
 * made once, when the module loads, by selectRow and switchRow, which read and write the setting
 * under the given key for the app that they receive. YoskSettings passes these components to the
 * sections without rendering them itself. Making them inside the screen would give React a new
 * component type at every render, and the rows would lose their state.
 */
import { AppId } from "../../core/AppId";
import { NoteInputStyle } from "../../core/choices/NoteInputStyle";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import type { Settings } from "../../core/stores/SettingsStore";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { AccountSections } from "./rows/AccountSections";
import { ExcludedMidiInputsSetting } from "./rows/ExcludedMidiInputsSetting";
import { ResetCustomDrillsOption, ResetScoresAndStarsOption, ResetTutorialsOption } from "./rows/resetOptions";
import { selectRow, switchRow } from "./rows/settingRows";
import {
  AudioBufferSizeMultiplierSetting,
  DisplayStyleSetting,
  MidiEnabledSetting,
  syllableNamings,
} from "./rows/sharedRows";
import { SettingSection } from "./SettingSection";
import { SettingsLayout } from "./SettingsLayout";

/**
 * The select works with places in this list and stores the value found there. The six shared
 * namings fill places 3 to 8, so Korean in Hangul is place 9: choosing it stores
 * NoteNaming.KoreanHangul, not 9. Entries can therefore be reordered without touching stored
 * settings.
 */
const NoteNamesSetting = selectRow({
  key: "noteNames",
  title: "pref_title_note_names",
  options: [
    [NoteNaming.English, "pref_note_name_english"],
    [NoteNaming.GermanFull, "pref_note_name_german"],
    [NoteNaming.DutchFull, "pref_note_name_dutch"],
    ...syllableNamings,
    [NoteNaming.KoreanHangul, "pref_note_name_korean_hangul"],
    [NoteNaming.KoreanAlphabet, "pref_note_name_korean_alphabet"],
  ],
});

/**
 * With no texts of its own for on and off, the row describes itself with pref_enabled and
 * pref_disabled.
 */
const SoundEnabledSetting = switchRow({ key: "isSoundEnabled", title: "pref_title_sound_enabled" });

/**
 * A stored style that is missing from these options would leave the select empty, as its place is
 * then -1 and is passed on as undefined.
 */
const NoteInputStyleSetting = selectRow({
  key: "noteInputStyle",
  title: "pref_title_note_input_style",
  options: [
    [NoteInputStyle.Wheel, "pref_note_input_note_circle"],
    [NoteInputStyle.Keyboard, "pref_note_input_virtual_piano_keyboard"],
    [NoteInputStyle.KeyboardPure, "pref_note_input_virtual_piano_keyboard_pure"],
  ],
});

/**
 * The description follows the stored value: true shows the text of on, false that of off.
 */
const SmartKeyboardSetting = switchRow({
  key: "useSmartKeyboard",
  title: "pref_title_use_smart_keyboard",
  on: "pref_use_smart_keyboard_enabled",
  off: "pref_use_smart_keyboard_disabled",
});

const AnimatedSheetMusicSetting = switchRow({
  key: "animatedSheetMusic",
  title: "pref_title_animated_sheet_music",
  on: "pref_animated_sheet_music_enabled",
  off: "pref_animated_sheet_music_disabled",
});

/**
 * Shares its two descriptions with the row for correct notes; the title and the key tell the two
 * apart, and each is stored separately.
 */
const NameOfWrongNotesSetting = switchRow({
  key: "nameOfWrongNotes",
  title: "pref_title_name_of_wrong_notes",
  on: "pref_name_of_notes_enabled",
  off: "pref_name_of_notes_disabled",
});

const NameOfCorrectNotesSetting = switchRow({
  key: "nameOfCorrectNotes",
  title: "pref_title_name_of_correct_notes",
  on: "pref_name_of_notes_enabled",
  off: "pref_name_of_notes_disabled",
});

/**
 * RandomValues is stored like the fixed values; nothing is drawn at random when it is chosen here.
 */
const NoteValuesSetting = selectRow({
  key: "noteValues",
  title: "pref_title_note_values",
  options: [
    [NoteValuesOption.QuarterNotes, "pref_note_value_quarter_notes"],
    [NoteValuesOption.HalfNotes, "pref_note_value_half_notes"],
    [NoteValuesOption.WholeNotes, "pref_note_value_whole_notes"],
    [NoteValuesOption.RandomValues, "pref_note_value_random_values"],
  ],
});

/**
 * Given to rows as isEnabled and run as a selector on the settings store, so these rows are
 * enabled or disabled as soon as the MIDI switch changes. It reads the settings of YOSK whatever
 * app the row is given, so a row that uses it belongs on this screen.
 */
const isMIDIEnabled = (settings: Settings) => settings[AppId.YOSK].isMIDIEnabled;

/**
 * While MIDI is off this row stays visible but disabled, and its stored value is kept for when
 * MIDI is turned on again.
 */
const CheckMidiOctavesSetting = switchRow({
  key: "checkMIDIOctaves",
  title: "pref_title_check_octaves",
  on: "pref_check_midi_octaves_enabled",
  off: "pref_check_midi_octaves_disabled",
  isEnabled: isMIDIEnabled,
});

/** By how many semitones each instrument sounds lower than it is written. */
const ControllerTranspositionSetting = selectRow({
  key: "controllerTransposition",
  title: "pref_title_controller_transposition",
  options: [
    [0, "pref_controller_transposition_standard"],
    [12, "pref_controller_transposition_guitar"],
    [2, "pref_controller_transposition_bb_clarinet"],
    [9, "pref_controller_transposition_alto_clarinet"],
    [14, "pref_controller_transposition_tenor_sax"],
  ],
  isEnabled: isMIDIEnabled,
});

/**
 * The switch for MIDI stands before the rows that depend on it. The order within rows is the order
 * passed to the section, and AccountSections adds one or two sections of its own between MIDI and
 * the resets.
 */
export function YoskSettings() {
  useAppRoute();
  // As a constant this keeps the narrow type of the one app, which rows that accept just some of
  // the apps need in order to compile.
  const app = AppId.YOSK;
  return (
    <SettingsLayout app={app}>
      <SettingSection app={app} title="pref_header_general" rows={[NoteNamesSetting, SoundEnabledSetting]} />
      <SettingSection
        app={app}
        title="pref_header_display"
        rows={[
          NoteInputStyleSetting,
          SmartKeyboardSetting,
          DisplayStyleSetting,
          AnimatedSheetMusicSetting,
          NameOfWrongNotesSetting,
          NameOfCorrectNotesSetting,
          NoteValuesSetting,
        ]}
      />
      <SettingSection
        app={app}
        title="pref_header_midi"
        rows={[MidiEnabledSetting, ExcludedMidiInputsSetting, CheckMidiOctavesSetting, ControllerTranspositionSetting]}
      />
      <AccountSections app={app} />
      <SettingSection
        app={app}
        title="pref_header_reset"
        rows={[ResetTutorialsOption, ResetScoresAndStarsOption, ResetCustomDrillsOption]}
      />
      <SettingSection app={app} title="pref_header_advanced" rows={[AudioBufferSizeMultiplierSetting]} />
    </SettingsLayout>
  );
}
