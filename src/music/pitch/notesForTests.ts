import { Alteration } from "./Alteration";
import { Note } from "./Note";
import { NoteName } from "./NoteName";

/** The notes of a text like "C4 Eb4 F##4", written as `Note` writes them. */
export function readNotes(text: string): Note[] {
  return text.split(" ").map((name) => {
    const [, letter, signs, octave] = /^([A-G])(#{0,2}|b{0,2})([1-8]?)$/.exec(name)!;
    const alteration: Alteration = signs!.startsWith("b") ? -signs!.length : signs!.length;
    return new Note(NoteName[letter as keyof typeof NoteName], alteration, octave ? Number(octave) : undefined);
  });
}

/** A single one of them. */
export function readNote(name: string): Note {
  return readNotes(name)[0]!;
}

/** In semitones, so that notes of any spelling can be compared by their sound. */
export const pitchOf = (note: Note) => note.getSoundingOctave() * 12 + note.getNumber();
