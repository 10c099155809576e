import { NoteValuesOption } from "../../core/choices/NoteValuesOption";

/** The note values that reading drills draw. */
export enum ReadingNoteValue {
  WholeNote = 1,
  HalfNote = 2,
  QuarterNote = 4,
}

/** The note value that each setting asks for. Settings that leave it to chance are missing. */
export const fixedNoteValues: Readonly<Partial<Record<NoteValuesOption, ReadingNoteValue>>> = {
  [NoteValuesOption.WholeNotes]: ReadingNoteValue.WholeNote,
  [NoteValuesOption.HalfNotes]: ReadingNoteValue.HalfNote,
  [NoteValuesOption.QuarterNotes]: ReadingNoteValue.QuarterNote,
};
