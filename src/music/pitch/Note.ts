import { NoteNaming } from "../../core/choices/NoteNaming";
import { Alteration } from "./Alteration";
import { checkArgument } from "./checkArgument";
import { NoteName } from "./NoteName";
import { nameNote } from "./nameNote";
import { semitonesOfStep } from "./semitonesOfStep";

export const defaultOctave = 3;

/** The system of names that serve as keys, such as those of statistics. */
const defaultNoteNamingSystem = NoteNaming.English;

/** The plainest spelling of each semitone from C to B. */
const simpleSpellings: readonly (readonly [NoteName, Alteration])[] = [
  [NoteName.C, Alteration.Natural],
  [NoteName.C, Alteration.Sharp],
  [NoteName.D, Alteration.Natural],
  [NoteName.E, Alteration.Flat],
  [NoteName.E, Alteration.Natural],
  [NoteName.F, Alteration.Natural],
  [NoteName.F, Alteration.Sharp],
  [NoteName.G, Alteration.Natural],
  [NoteName.G, Alteration.Sharp],
  [NoteName.A, Alteration.Natural],
  [NoteName.B, Alteration.Flat],
  [NoteName.B, Alteration.Natural],
];

/**
 * A written pitch. The octave is that of the letter, so B♯3 sounds like C4. Notes change in place: whoever works on one
 * that somebody else may still need copies it first.
 */
export class Note {
  private note: NoteName;
  private alteration: Alteration;
  private octave: number;

  /** A letter beyond B or C goes on with the next one, in the same octave. */
  constructor(letter: number = NoteName.C, alteration = Alteration.Natural, octave = defaultOctave) {
    checkArgument(isAlteration(alteration) && isOctave(octave));
    this.note = wrapLetter(letter);
    this.alteration = alteration;
    this.octave = octave;
  }

  /** The number under which custom drills store a note: octave, letter and alteration + 2, a digit each. */
  static getId(letter: NoteName, alteration: Alteration, octave: number): number {
    return octave * 100 + letter * 10 + alteration + 2;
  }

  static getOctaveFromId(id: number): number {
    return Math.trunc(id / 100);
  }

  static getNoteFromId(id: number): NoteName {
    return Math.trunc((id % 100) / 10);
  }

  static getAlterationFromId(id: number): Alteration {
    return (id % 10) - 2;
  }

  /** The semitone from C (0) to B (11), whatever the octave. */
  static getNumber(letter: NoteName, alteration: Alteration): number {
    return (semitonesOfStep(letter - 1) + alteration + 12) % 12;
  }

  /** Whether two notes are one key of the piano, whatever their octaves. */
  static areEnharmonicallyEquivalent(
    letter1: NoteName,
    alteration1: Alteration,
    letter2: NoteName,
    alteration2: Alteration,
  ): boolean {
    return Note.getNumber(letter1, alteration1) === Note.getNumber(letter2, alteration2);
  }

  /** `alterationPrefix` and `alterationSuffix` enclose the sign, where the naming system writes one. */
  static getName(
    letter: NoteName,
    alteration: Alteration,
    octave: number,
    naming: NoteNaming,
    withOctave: boolean,
    alterationPrefix = "",
    alterationSuffix = "",
  ): string {
    return nameNote(letter, alteration, naming, alterationPrefix, alterationSuffix) + (withOctave ? octave : "");
  }

  getNote(): NoteName {
    return this.note;
  }

  setNote(letter: number): void {
    this.note = wrapLetter(letter);
  }

  getAlteration(): Alteration {
    return this.alteration;
  }

  setAlteration(alteration: Alteration): void {
    checkArgument(isAlteration(alteration));
    this.alteration = alteration;
  }

  getOctave(): number {
    return this.octave;
  }

  setOctave(octave: number): void {
    checkArgument(isOctave(octave));
    this.octave = octave;
  }

  getId(): number {
    return Note.getId(this.note, this.alteration, this.octave);
  }

  getNumber(): number {
    return Note.getNumber(this.note, this.alteration);
  }

  /** The octave that is heard: C♭4 sounds in octave 3 and B♯3 in octave 4. */
  getSoundingOctave(): number {
    return this.octave + Math.floor((semitonesOfStep(this.note - 1) + this.alteration) / 12);
  }

  equals(other: Note, withOctave = false): boolean {
    return (
      this.note === other.note && this.alteration === other.alteration && (!withOctave || this.octave === other.octave)
    );
  }

  isEnharmonicallyEquivalentTo(other: Note, withOctave = false): boolean {
    return (
      this.getNumber() === other.getNumber() && (!withOctave || this.getSoundingOctave() === other.getSoundingOctave())
    );
  }

  cloneInto(target: Note): void {
    target.note = this.note;
    target.alteration = this.alteration;
    target.octave = this.octave;
  }

  /**
   * Respells double alterations and white keys that are written as C♭, E♯, F♭ or B♯. The octave number stays, so C♭4
   * becomes B4: whoever plays the result restores the octave that sounded.
   */
  simplify(): void {
    const [note, alteration] = simpleSpellings[this.getNumber()]!;
    const isDoublyAltered = Math.abs(this.alteration) === 2;
    if (!isDoublyAltered && alteration !== Alteration.Natural) return;
    this.note = note;
    this.alteration = alteration;
  }

  getNameForLanguage(naming: NoteNaming, withOctave = false, alterationPrefix = "", alterationSuffix = ""): string {
    const { note, alteration, octave } = this;
    return Note.getName(note, alteration, octave, naming, withOctave, alterationPrefix, alterationSuffix);
  }

  getName(withOctave = false): string {
    return this.getNameForLanguage(defaultNoteNamingSystem, withOctave);
  }

  toString(): string {
    return this.getName(true);
  }
}

function wrapLetter(letter: number): NoteName {
  return ((((letter - 1) % 7) + 7) % 7) + 1;
}

function isAlteration(alteration: number): boolean {
  return alteration in Alteration;
}

function isOctave(octave: number): boolean {
  return octave >= 1 && octave <= 8;
}
