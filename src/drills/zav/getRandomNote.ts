import { randomInt } from "../../core/chance";
import { Alteration } from "../../music/pitch/Alteration";
import type { Note } from "../../music/pitch/Note";
import { NoteName } from "../../music/pitch/NoteName";

/** Turns a note into another one at random, in one of the octaves given; B♯, E♯, C♭ and F♭ never come up. */
export function getRandomNote(note: Note, minOctave: number, maxOctave: number): void {
  do {
    note.setNote(NoteName.C + randomInt(7));
    note.setAlteration(Alteration.Flat + randomInt(3));
  } while (isAWhiteKeyWithASign(note));
  note.setOctave(minOctave + randomInt(maxOctave - minOctave + 1));
}

function isAWhiteKeyWithASign(note: Note): boolean {
  const isWhite = [0, 2, 4, 5, 7, 9, 11].includes(note.getNumber());
  return isWhite && note.getAlteration() !== Alteration.Natural;
}
