import { RhythmSoundBank } from "./RhythmSoundBank";

/** Its takes differ by ear, so that a row of notes does not sound like a machine. */
export class InstrumentSoundBank extends RhythmSoundBank {
  private constructor(codeName: string, numberOfAudioSources: number, volumeModifier: number) {
    super("instrument", codeName, numberOfAudioSources, volumeModifier);
  }

  private static readonly legato: readonly InstrumentSoundBank[] = [
    new InstrumentSoundBank("piano", 8, 0.34),
    new InstrumentSoundBank("guitar", 8, 0.18),
  ];

  private static readonly staccato: readonly InstrumentSoundBank[] = [
    new InstrumentSoundBank("pizzicato_violin", 5, 0.3),
    new InstrumentSoundBank("staccato_piano", 8, 0.34),
    new InstrumentSoundBank("chiptune", 8, 0.15),
  ];

  private static readonly percussive: readonly InstrumentSoundBank[] = [
    new InstrumentSoundBank("conga_high", 4, 0.6),
    new InstrumentSoundBank("conga_medium", 4, 0.6),
    new InstrumentSoundBank("conga_low", 4, 0.8),
    new InstrumentSoundBank("kendang_high", 4, 0.88),
    new InstrumentSoundBank("kendang_low", 4, 0.75),
    new InstrumentSoundBank("bongo_high", 4, 0.8),
    new InstrumentSoundBank("bongo_low", 4, 0.75),
    new InstrumentSoundBank("djembe", 4, 0.85),
    new InstrumentSoundBank("darabuka", 4, 0.75),
    new InstrumentSoundBank("clave", 4, 0.7),
    new InstrumentSoundBank("woodblock_high", 4, 0.95),
    new InstrumentSoundBank("woodblock_low", 4, 0.5),
    new InstrumentSoundBank("cowbell_high", 3, 0.6),
    new InstrumentSoundBank("cowbell_low", 3, 0.6),
    new InstrumentSoundBank("tambourine", 1, 0.6),
    new InstrumentSoundBank("hihat", 4, 0.7),
    new InstrumentSoundBank("snare", 4, 1),
    new InstrumentSoundBank("kick", 4, 0.9),
  ];

  static getLegatoSoundBankList(): readonly InstrumentSoundBank[] {
    return InstrumentSoundBank.legato;
  }

  static getStaccatoSoundBankList(): readonly InstrumentSoundBank[] {
    return InstrumentSoundBank.staccato;
  }

  static getPercussiveSoundBankList(): readonly InstrumentSoundBank[] {
    return InstrumentSoundBank.percussive;
  }

  /** In the order in which they are downloaded. */
  static getSoundBankList(): readonly InstrumentSoundBank[] {
    const { legato, staccato, percussive } = InstrumentSoundBank;
    return [...percussive, ...staccato, ...legato];
  }

  static getSoundBank(codeName: string): InstrumentSoundBank | null {
    return InstrumentSoundBank.getSoundBankList().find((bank) => bank.getCodeName() === codeName) ?? null;
  }

  /** Two voices together should not be louder than one. */
  getTwoVoiceVolumeModifier(): number {
    return this.getVolumeModifier() * 0.8;
  }

  /** Its notes sound until they are let go. */
  isALegatoSoundBank(): boolean {
    return InstrumentSoundBank.legato.includes(this);
  }

  override hasReleaseAudioSources(): boolean {
    return this.isALegatoSoundBank();
  }
}
