import { KIVDrillType } from "../../core/KIVDrillType";

const { RhythmReading, RhythmDictations, TwoVoiceRhythmReading, TwoVoiceRhythmDictations } = KIVDrillType;

export function isAReadingDrill(type: KIVDrillType): boolean {
  return type === RhythmReading || type === TwoVoiceRhythmReading;
}

export function isADictationDrill(type: KIVDrillType): boolean {
  return type === RhythmDictations || type === TwoVoiceRhythmDictations;
}

export function isATwoVoiceDrill(type: KIVDrillType): boolean {
  return type === TwoVoiceRhythmReading || type === TwoVoiceRhythmDictations;
}
