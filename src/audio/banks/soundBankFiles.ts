import type { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { ClassicSoundBanks, classicOctaves, classicSemitones } from "./ClassicSoundBanks";
import { InstrumentSoundBank } from "./InstrumentSoundBank";
import { MetronomeSoundBank } from "./MetronomeSoundBank";
import { SoundBankStorage } from "./SoundBankStorage";

export interface SoundBankFile {
  /** Under which it is kept on this machine. */
  id: string;
  /** Where it is had from. */
  url: string;
}

export function listClassicFiles(bank: ClassicSoundBank, rate: number): SoundBankFile[] {
  return classicOctaves.flatMap((octave) =>
    classicSemitones.map((semitone) => ({
      id: SoundBankStorage.getClassicSoundBankId(bank, rate, octave, semitone),
      url: ClassicSoundBanks.getFileURL(bank, rate, octave, semitone),
    })),
  );
}

export function listRhythmFiles(rate: number): SoundBankFile[] {
  const banks = [...MetronomeSoundBank.getSoundBankList(), ...InstrumentSoundBank.getSoundBankList()];
  return banks.flatMap((bank) => {
    const takes = Array.from({ length: bank.getNumberOfAudioSources() }, (_, take) => take);
    const files = takes.map((take) => ({
      id: SoundBankStorage.getRhythmSoundBankId(bank, rate, take),
      url: bank.getFileURL(rate, take),
    }));
    if (!bank.hasReleaseAudioSources()) return files;
    const releases = takes.map((take) => ({
      id: SoundBankStorage.getRhythmSoundBankReleaseId(bank, rate, take),
      url: bank.getReleaseFileURL(rate, take),
    }));
    return [...files, ...releases];
  });
}
