/** The table of the sound-bank database that holds a file. */
export enum AudioFileLocation {
  ClassicDatatable = 1,
  RhythmDatatable = 2,
}
