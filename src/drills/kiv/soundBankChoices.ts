import { AppId } from "../../core/AppId";
import type { getString } from "../../core/texts/getString";
import { InstrumentSoundBank } from "../../audio/banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "../../audio/banks/MetronomeSoundBank";
import type { RhythmSoundBank } from "../../audio/banks/RhythmSoundBank";

/** The code name of a sound bank with its name in the user's language. */
interface SoundBankChoice {
  readonly value: string;
  readonly label: string;
}

interface SoundBankGroup {
  readonly label: string;
  readonly values: readonly SoundBankChoice[];
}

export function getMetronomeSoundBankSelectValues(translate: typeof getString): SoundBankChoice[] {
  return getChoices(MetronomeSoundBank.getSoundBankList(), translate);
}

/** By how long their notes sound. */
export function getInstrumentSoundBankSelectValues(translate: typeof getString): SoundBankGroup[] {
  const groups = {
    legato: InstrumentSoundBank.getLegatoSoundBankList(),
    staccato: InstrumentSoundBank.getStaccatoSoundBankList(),
    percussive: InstrumentSoundBank.getPercussiveSoundBankList(),
  };
  return Object.entries(groups).map(([name, banks]) => ({
    label: translate(`pref_sound_bank_separator_${name}`, "settings", AppId.KIV),
    values: getChoices(banks, translate),
  }));
}

function getChoices(banks: readonly RhythmSoundBank[], translate: typeof getString): SoundBankChoice[] {
  return banks.map((bank) => ({
    value: bank.getCodeName(),
    label: translate(`sound_bank_${bank.kind}_${bank.getCodeName()}`, "sound_banks", AppId.KIV),
  }));
}
