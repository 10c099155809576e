import { RhythmSoundBank } from "./RhythmSoundBank";

/** File 0 is the strong click, file 1 the weak one. */
export class MetronomeSoundBank extends RhythmSoundBank {
  private constructor(codeName: string, volumeModifier: number) {
    super("metronome", codeName, 2, volumeModifier);
  }

  // The clicks are recorded to fit these volumes. How loud they are is set in scripts/sounds/rhythm/rhythmSounds.ts.
  private static readonly list: readonly MetronomeSoundBank[] = [
    new MetronomeSoundBank("classic", 0.6),
    new MetronomeSoundBank("digital", 0.22),
    new MetronomeSoundBank("drumsticks", 0.35),
  ];

  static getSoundBankList(): readonly MetronomeSoundBank[] {
    return MetronomeSoundBank.list;
  }

  static getSoundBank(codeName: string): MetronomeSoundBank | null {
    return MetronomeSoundBank.list.find((bank) => bank.getCodeName() === codeName) ?? null;
  }
}
