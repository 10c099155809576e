import { Alteration } from "./Alteration";
import { Note } from "./Note";
import { NoteName } from "./NoteName";

/** For tests: the notes of a text like "C4 Eb4 F##4", written as `Note` writes them. */
export function readNotes(text: string): Note[] {
  return text.split(" ").map((name) => {
    const [, letter, signs, octave] = /^([A-G])(#{0,2}|b{0,2})([1-8]?)$/.exec(name)!;
    const alteration: Alteration = signs!.startsWith("b") ? -signs!.length : signs!.length;
    return new Note(NoteName[letter as keyof typeof NoteName], alteration, octave ? Number(octave) : undefined);
  });
}

/** For tests: a single one of them. */
export function readNote(name: string): Note {
  return readNotes(name)[0]!;
}
