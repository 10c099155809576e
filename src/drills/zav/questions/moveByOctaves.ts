import { Note } from "../../../music/pitch/Note";

/** The same note higher up, or lower down. */
export function moveByOctaves(note: Note, octaves: number): Note {
  return new Note(note.getNote(), note.getAlteration(), note.getOctave() + octaves);
}
