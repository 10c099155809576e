import type { ClassicSoundBank } from "../../../core/ClassicSoundBank";
import { getString } from "../../../core/texts/getString";

export const getClassicSoundBankFullName = (bank: ClassicSoundBank): string =>
  getString(`sound_bank_${bank}`, "sound_banks");

export const getClassicSoundBankDesc = (bank: ClassicSoundBank): string =>
  getString(`sound_bank_desc_${bank}`, "sound_banks");
