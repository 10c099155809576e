/** The tracks of a rhythm session, by what they hold. */
export enum RhythmTrack {
  /** The clicks of the bars, and the silence that lets the session last as long as they do. */
  Metronome = 0,
  /** The notes of the only voice, or of the first one. */
  Instrument = 1,
  /** The notes of the second voice. */
  SecondaryInstrument = 2,
  /** What is heard of the first voice after each note has been let go. */
  Releases = 3,
  SecondaryReleases = 4,
  /** The common pulse of a polyrhythm. */
  Decomposition = 5,
  CountOff = 6,
}

export const numberOfRhythmTracks = 7;
