/** How a custom reading drill treats notes below the lowest of the instruments. Drills store the numbers. */
export enum LowNotesAndAudio {
  /** Everything is played as it is written. */
  NotSet = -1,
  AddOctaveToLowNotes = 1,
  AddOctaveToAllNotes = 2,
  NoAudioForLowNotes = 3,
  NoAudioForAllNotes = 4,
}
