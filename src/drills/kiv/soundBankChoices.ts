/*
 * Turns lists of sound banks into entries for a selection: a flat list for the metronome, three
 * titled groups for the instruments. Both take their entries from one helper, which keeps the
 * order of the banks.
 */
import { AppId } from "../../core/AppId";
import type { getString } from "../../core/texts/getString";
import { InstrumentSoundBank } from "../../audio/banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "../../audio/banks/MetronomeSoundBank";
import type { RhythmSoundBank } from "../../audio/banks/RhythmSoundBank";
import type { TextKey } from "../../core/texts/TextKey";

/** The code name of a sound bank with its name in the user's language. */
interface SoundBankChoice {
  /**
   * The readers in storedSounds look banks up by this code name, so a stored choice does not
   * depend on the language.
   */
  readonly value: string;
  readonly label: string;
}

interface SoundBankGroup {
  readonly label: string;
  readonly values: readonly SoundBankChoice[];
}

/**
 * Labels are translated during the call, so a list made earlier keeps its old language.
 */
export function getMetronomeSoundBankSelectValues(translate: typeof getString): SoundBankChoice[] {
  return getChoices(MetronomeSoundBank.getSoundBankList(), translate);
}

/** By how long their notes sound. */
export function getInstrumentSoundBankSelectValues(translate: typeof getString): SoundBankGroup[] {
  const group = (title: TextKey<"settings">, banks: readonly RhythmSoundBank[]) => ({
    label: translate(title, "settings", AppId.KIV),
    values: getChoices(banks, translate),
  });
  return [
    group("pref_sound_bank_separator_legato", InstrumentSoundBank.getLegatoSoundBankList()),
    group("pref_sound_bank_separator_staccato", InstrumentSoundBank.getStaccatoSoundBankList()),
    group("pref_sound_bank_separator_percussive", InstrumentSoundBank.getPercussiveSoundBankList()),
  ];
}

function getChoices(banks: readonly RhythmSoundBank[], translate: typeof getString): SoundBankChoice[] {
  // The text key is built from the bank's kind and code name, so each listed bank needs such a
  // text among "sound_banks".
  return banks.map((bank) => ({
    value: bank.getCodeName(),
    label: translate(`sound_bank_${bank.kind}_${bank.getCodeName()}`, "sound_banks", AppId.KIV),
  }));
}
