import { clearClassicAudioEngine } from "../../../audio/audioEngines";
import { DisplayStyle } from "../../../core/choices/DisplayStyle";
import { NoteNaming } from "../../../core/choices/NoteNaming";
import { selectRow, switchRow } from "./settingRows";

// The plain rows that two apps have, each with a value of its own.

/** Both apps offer these after their namings in letters, in which they differ. */
export const syllableNamings = [
  [NoteNaming.Latin, "pref_note_name_latin"],
  [NoteNaming.French, "pref_note_name_french"],
  [NoteNaming.Portuguese, "pref_note_name_portuguese"],
  [NoteNaming.Russian, "pref_note_name_russian"],
  [NoteNaming.Ukrainian, "pref_note_name_ukrainian"],
  [NoteNaming.Bulgarian, "pref_note_name_bulgarian"],
] as const;

export const DisplayStyleSetting = selectRow({
  key: "displayStyle",
  title: "pref_title_display_style",
  options: [
    [DisplayStyle.Modern, "pref_display_style_modern"],
    [DisplayStyle.Classic, "pref_display_style_classic"],
    [DisplayStyle.Handwritten, "pref_display_style_handwritten"],
    [DisplayStyle.Jazz, "pref_display_style_jazz"],
    [DisplayStyle.Random, "pref_display_style_random_style"],
  ],
});

export const MidiEnabledSetting = switchRow({
  key: "isMIDIEnabled",
  title: "pref_title_midi_enabled",
  on: "pref_midi_enabled",
});

export const AudioBufferSizeMultiplierSetting = selectRow({
  key: "audioBufferSizeMultiplier",
  title: "pref_title_audio_buffer_size_multiplier",
  options: [
    [2, "pref_audio_buffer_size_multiplier_minimum"],
    [3, "pref_audio_buffer_size_multiplier_low"],
    [4, "pref_audio_buffer_size_multiplier_medium"],
    [6, "pref_audio_buffer_size_multiplier_high"],
  ],
  // An engine keeps the buffer that it was made with.
  onChanged: clearClassicAudioEngine,
});
