import { NoteValuesOption } from "../../core/choices/NoteValuesOption";

/** The note values that reading drills draw. */
export enum ReadingNoteValue {
  WholeNote = 1,
  HalfNote = 2,
  QuarterNote = 4,
}

/** What the setting asks for, unless it leaves the values to chance. */
export const fixedNoteValues: Readonly<Partial<Record<NoteValuesOption, ReadingNoteValue>>> = {
  [NoteValuesOption.WholeNotes]: ReadingNoteValue.WholeNote,
  [NoteValuesOption.HalfNotes]: ReadingNoteValue.HalfNote,
  [NoteValuesOption.QuarterNotes]: ReadingNoteValue.QuarterNote,
};
