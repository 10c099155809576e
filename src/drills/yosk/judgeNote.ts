import { Alteration } from "../../music/pitch/Alteration";
import { KeySignature } from "../../music/pitch/KeySignature";
import { Note } from "../../music/pitch/Note";
import type { NoteName } from "../../music/pitch/NoteName";

// Whether an answer is right. `asked` is the note with what its key signature adds.

/** A name has to be spelled as it is written: B sharp is not C. */
export function isNamedRight(asked: Note, letter: NoteName, alteration: Alteration): boolean {
  return asked.getNote() === letter && asked.getAlteration() === alteration;
}

/** A key of the piano has no spelling. */
export function isStruckRight(asked: Note, letter: NoteName, alteration: Alteration): boolean {
  return Note.areEnharmonicallyEquivalent(asked.getNote(), asked.getAlteration(), letter, alteration);
}

/** A key of a MIDI instrument. */
export interface PlayedKey {
  readonly letter: NoteName;
  readonly alteration: Alteration;
  readonly octave: number;
}

/**
 * `transposition` is how many semitones higher than it sounds the instrument's music is written. There is no verdict on
 * keys beyond all notation: controllers use them as switches.
 */
export function isPlayedRight(
  asked: Note,
  { letter, alteration, octave }: PlayedKey,
  transposition: number,
  checksOctave: boolean,
): boolean | undefined {
  const written = 12 * octave + Note.getNumber(letter, alteration) + transposition;
  const writtenOctave = Math.floor(written / 12);
  if (Math.min(octave, writtenOctave) < 1 || Math.max(octave, writtenOctave) > 8) return undefined;
  return written % 12 === asked.getNumber() && (!checksOctave || writtenOctave === asked.getSoundingOctave());
}

/** The sign of the altered names that a key signature may ask for. */
export function getSignOfKey(keySignature: KeySignature): Alteration.Sharp | Alteration.Flat {
  return keySignature >= KeySignature.CMajor ? Alteration.Sharp : Alteration.Flat;
}
