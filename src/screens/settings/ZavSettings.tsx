/*
 * Declares the rows of the settings of ZAV and arranges them in sections. Plain rows are described
 * here and built by selectRow and switchRow when the module loads; rows that ask a question first
 * are imported ready made. Every row receives the same app from its section and reads its own key
 * from that app's settings, so the sections share no state beyond the store.
 */
import { AppId } from "../../core/AppId";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { SustainMode } from "../../core/choices/SustainMode";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { AccountSections } from "./rows/AccountSections";
import { FreeProgressionSetting } from "./rows/FreeProgressionSetting";
import {
  ResetCustomDrillsOption,
  ResetProgressionOption,
  ResetScoresAndStarsOption,
  ResetTutorialsOption,
} from "./rows/resetOptions";
import { selectRow, switchRow } from "./rows/settingRows";
import { AudioBufferSizeMultiplierSetting, syllableNamings } from "./rows/sharedRows";
import { SettingSection } from "./SettingSection";
import { SettingsLayout } from "./SettingsLayout";

/**
 * The letter namings take places 0 and 1 and the shared syllables places 2 to 7. The German entry
 * is NoteNaming.German here, a different value from the GermanFull that the YOSK screen offers
 * under the same label.
 */
const NoteNamesSetting = selectRow({
  key: "noteNames",
  title: "pref_title_note_names",
  options: [
    [NoteNaming.English, "pref_note_name_english"],
    [NoteNaming.German, "pref_note_name_german"],
    ...syllableNamings,
  ],
});

/**
 * Written out rather than built from syllableNamings, because chords have labels of their own and
 * offer just two of the syllable namings.
 */
const ChordNoteNamesSetting = selectRow({
  key: "chordNoteNames",
  title: "pref_title_chord_note_names",
  options: [
    [NoteNaming.English, "pref_chord_name_english"],
    [NoteNaming.German, "pref_chord_name_german"],
    [NoteNaming.Latin, "pref_chord_name_latin"],
    [NoteNaming.French, "pref_chord_name_french"],
  ],
});

/**
 * The value is written at once, without a question, unlike the free progression that follows it on
 * the screen.
 */
const AutoGoToNextQuestionSetting = switchRow({
  key: "autoGoToNextQuestion",
  title: "pref_title_auto_go_to_next_question",
  on: "pref_auto_go_to_next_question_enabled",
  off: "pref_auto_go_to_next_question_disabled",
});

const PlayNotesInSpellingDrillsSetting = switchRow({
  key: "playNotesInSpellingDrills",
  title: "pref_title_play_notes_in_spelling_drills",
  on: "pref_play_notes_in_spelling_drills_enabled",
  off: "pref_play_notes_in_spelling_drills_disabled",
});

/**
 * Both sustain selects use this list, so an added mode appears in the two of them. The const
 * assertion keeps each entry a pair of value and label; without it TypeScript would widen the
 * entries to plain arrays, which selectRow does not accept.
 */
const sustainModes = [
  [SustainMode.SustainNotes, "pref_sustain_all_notes"],
  [SustainMode.OneNoteAtATime, "pref_sustain_one_note_at_a_time"],
] as const;

/**
 * Intervals and chords have separate keys, so one can sustain all notes while the other plays one
 * note at a time.
 */
const IntervalSustainModeSetting = selectRow({
  key: "intervalSustainMode",
  title: "pref_title_interval_sustain_mode",
  options: sustainModes,
});

const ChordSustainModeSetting = selectRow({
  key: "chordSustainMode",
  title: "pref_title_chord_sustain_mode",
  options: sustainModes,
});

/**
 * A boolean setting shown as a select, since its two positions are worded as choices. Stored false
 * is found at place 0; choosing place 1 stores true, not the number 1.
 */
const StopTheSoundSetting = selectRow({
  key: "stopTheSoundWhenAQuestionEnds",
  title: "pref_title_stop_the_sound_when_a_question_ends",
  options: [
    [false, "pref_do_not_stop_the_sound"],
    [true, "pref_stop_the_sound"],
  ],
});

export function ZavSettings() {
  useAppRoute();
  // The narrow type matters here: FreeProgressionSetting and ResetProgressionOption accept this
  // app and no other.
  const app = AppId.ZAV;
  return (
    <SettingsLayout app={app}>
      <SettingSection
        app={app}
        title="pref_header_general"
        rows={[NoteNamesSetting, ChordNoteNamesSetting, AutoGoToNextQuestionSetting, FreeProgressionSetting]}
      />
      <SettingSection
        app={app}
        title="pref_header_audio"
        rows={[
          PlayNotesInSpellingDrillsSetting,
          IntervalSustainModeSetting,
          ChordSustainModeSetting,
          StopTheSoundSetting,
        ]}
      />
      <AccountSections app={app} />
      <SettingSection
        app={app}
        title="pref_header_reset"
        rows={[ResetTutorialsOption, ResetScoresAndStarsOption, ResetProgressionOption, ResetCustomDrillsOption]}
      />
      <SettingSection app={app} title="pref_header_advanced" rows={[AudioBufferSizeMultiplierSetting]} />
    </SettingsLayout>
  );
}
