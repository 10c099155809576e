import { InstrumentSoundBank } from "../../audio/banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "../../audio/banks/MetronomeSoundBank";
import { clamp } from "../../core/utils/numbers";
import { valueOr } from "../../music/rhythm/storedValues";

// The sounds that a practice tool has stored. Another device or a file may have put anything in their place.

/** Its code name, if there is such a metronome. */
export const readMetronome = (stored: unknown) => MetronomeSoundBank.getSoundBank(valueOr(stored, ""))?.getCodeName();

/** Its code name, if there is such an instrument. */
export const readInstrument = (stored: unknown) => InstrumentSoundBank.getSoundBank(valueOr(stored, ""))?.getCodeName();

export const readVolume = (stored: unknown, fallback = 1) => clamp(valueOr(stored, fallback), 0, 1);
