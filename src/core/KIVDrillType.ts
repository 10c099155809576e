/** Stored in custom drills, where the types of the three apps share one range of numbers. */
export enum KIVDrillType {
  RhythmImitation = 20,
  RhythmReading = 21,
  RhythmDictations = 22,
  TwoVoiceRhythmReading = 23,
  TwoVoiceRhythmDictations = 24,
}
