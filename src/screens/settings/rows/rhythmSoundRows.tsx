/*
 * Makes four selects for the sounds of the rhythm app from one function. The key decides which
 * list of banks is offered and which preview plays, with the metronome on one side and the three
 * instrument rows on the other. A choice is stored through useSetting and then played.
 */
import { RhythmSoundBankPreview } from "../../../audio/RhythmSoundBankPreview";
import type { AppId } from "../../../core/AppId";
import type { TextKey } from "../../../core/texts/TextKey";
import {
  getInstrumentSoundBankSelectValues,
  getMetronomeSoundBankSelectValues,
} from "../../../drills/kiv/soundBankChoices";
import { SelectOption } from "../../../frame/options/SelectOption";
import { useTexts } from "../../../frame/useTexts";
import type { SettingRow } from "../SettingSection";
import { useSetting } from "../useSetting";

// Kivrel's sounds. Each is heard as soon as it is chosen.

type SoundKey = `${"metronome" | "instrument" | `twoVoiceInstrument${1 | 2}`}SoundBank`;

function soundRow(key: SoundKey, title: TextKey<"settings">): SettingRow<AppId.KIV> {
  // Settled once per row and used twice below, so the list and the preview cannot disagree about
  // the kind of sound.
  const isMetronome = key === "metronomeSoundBank";
  // Takes getString when it is called, so the labels are worked out at render time in the current
  // language.
  const getValues = isMetronome ? getMetronomeSoundBankSelectValues : getInstrumentSoundBankSelectValues;
  return function SoundSetting({ app }) {
    const { getString } = useTexts(app);
    const [soundBank, setSoundBank] = useSetting(app, key);
    const choose = (codeName: string) => {
      // The preview is handed the chosen name directly, as soundBank in this closure still holds
      // the previous one until the next render.
      setSoundBank(codeName);
      if (isMetronome) RhythmSoundBankPreview.previewMetronomeSoundBank(codeName);
      else RhythmSoundBankPreview.previewInstrumentSoundBank(codeName);
    };
    return (
      <SelectOption
        title={getString(title, "settings")}
        value={soundBank}
        values={getValues(getString)}
        onChange={choose}
      />
    );
  };
}

/**
 * The one key that takes the metronome branch.
 */
export const MetronomeSoundBankSetting = soundRow("metronomeSoundBank", "pref_title_metronome_sound_bank");
export const InstrumentSoundBankSetting = soundRow("instrumentSoundBank", "pref_title_instrument_sound_bank");
/**
 * Previewed alone, like the single instrument: the call carries this voice's bank and nothing
 * about the other voice.
 */
export const FirstVoiceSoundBankSetting = soundRow(
  "twoVoiceInstrument1SoundBank",
  "pref_title_two_voice_instrument1_sound_bank",
);
export const SecondVoiceSoundBankSetting = soundRow(
  "twoVoiceInstrument2SoundBank",
  "pref_title_two_voice_instrument2_sound_bank",
);
