/** The steps in which a custom drill is made. Every app ends with the options, and has its own way there. */
export enum CustomDrillEditStep {
  TypeSelect = "TypeSelect",
  Options = "Options",
  IntervalChooser = "IntervalChooser",
  ChordChooser = "ChordChooser",
  InversionChooser = "InversionChooser",
  ScaleChooser = "ScaleChooser",
  ClefChooser = "ClefChooser",
  NoteChooser = "NoteChooser",
  KeySignatureChooser = "KeySignatureChooser",
  TimeSignatures = "TimeSignatures",
  RhythmElements = "RhythmElements",
  FixedQuestions = "FixedQuestions",
}
