import { checkArgument } from "./checkArgument";
import { Chord } from "./Chord";
import { ChordType } from "./ChordType";
import { Interval } from "./Interval";
import { KeyMode } from "./KeyMode";
import type { Note } from "./Note";

/** A chord that belongs to a key. */
interface ChordDegree {
  readonly numeral: string;
  /** The interval from the tonic up to the root. */
  readonly root: string;
  readonly triad: ChordType;
  readonly seventhChord: ChordType;
}

const { Major, Minor, Diminished } = ChordType;
const { MajorSeventh, DominantSeventh, MinorSeventh, HalfDiminishedSeventh, DiminishedSeventh } = ChordType;

/** Minor has its fifth and its seventh degree twice: with the seventh note of the scale natural, and raised. */
const chordDegrees: Readonly<Record<KeyMode, readonly ChordDegree[]>> = {
  [KeyMode.Major]: [
    { numeral: "I", root: "P1", triad: Major, seventhChord: MajorSeventh },
    { numeral: "II", root: "M2", triad: Minor, seventhChord: MinorSeventh },
    { numeral: "III", root: "M3", triad: Minor, seventhChord: MinorSeventh },
    { numeral: "IV", root: "P4", triad: Major, seventhChord: MajorSeventh },
    { numeral: "V", root: "P5", triad: Major, seventhChord: DominantSeventh },
    { numeral: "VI", root: "M6", triad: Minor, seventhChord: MinorSeventh },
    { numeral: "VII", root: "M7", triad: Diminished, seventhChord: HalfDiminishedSeventh },
  ],
  [KeyMode.Minor]: [
    { numeral: "I", root: "P1", triad: Minor, seventhChord: MinorSeventh },
    { numeral: "II", root: "M2", triad: Diminished, seventhChord: HalfDiminishedSeventh },
    { numeral: "III", root: "m3", triad: Major, seventhChord: MajorSeventh },
    { numeral: "IV", root: "P4", triad: Minor, seventhChord: MinorSeventh },
    { numeral: "V", root: "P5", triad: Minor, seventhChord: MinorSeventh },
    { numeral: "V", root: "P5", triad: Major, seventhChord: DominantSeventh },
    { numeral: "VI", root: "m6", triad: Major, seventhChord: MajorSeventh },
    { numeral: "bVII", root: "m7", triad: Major, seventhChord: DominantSeventh },
    { numeral: "VII", root: "M7", triad: Diminished, seventhChord: DiminishedSeventh },
  ],
};

/** A major or minor key. It has no tonic: the roots of its chords are found from the one that is given. */
export class Key {
  private mode = KeyMode.Major;

  constructor(mode = KeyMode.Major) {
    this.setMode(mode);
  }

  /** Chord symbols on roman numerals. `prefix` and `suffix` enclose what is raised. */
  static getChordDegreesNames(mode: KeyMode, isSeventhChord: boolean, prefix: string, suffix: string): string[] {
    return getDegrees(mode).map((_, index) => Key.getChordDegreeName(mode, isSeventhChord, index, prefix, suffix));
  }

  /** Empty for a degree that the mode lacks. */
  static getChordDegreeName(
    mode: KeyMode,
    isSeventhChord: boolean,
    index: number,
    prefix: string,
    suffix: string,
  ): string {
    const degree = getDegrees(mode)[index];
    if (!degree) return "";
    const type = isSeventhChord ? degree.seventhChord : degree.triad;
    return degree.numeral + (type === Major ? "" : Chord.getName(type, prefix, suffix));
  }

  /** One number for a degree of a key, as a triad or as a seventh chord. */
  static getChordDegreeId(mode: KeyMode, isSeventhChord: boolean, index: number): number {
    return mode * 1000 + (isSeventhChord ? 100 : 0) + index;
  }

  static getModeFromId(id: number): KeyMode {
    return Math.trunc(id / 1000);
  }

  static isFourNotesFromId(id: number): boolean {
    return Math.trunc((id % 1000) / 100) === 1;
  }

  static getIndexFromId(id: number): number {
    return id % 100;
  }

  setMode(mode: KeyMode): void {
    checkArgument(mode in KeyMode);
    this.mode = mode;
  }

  getNumberOfChordDegrees(): number {
    return getDegrees(this.mode).length;
  }

  /** Writes the root of a degree into `output`, which a degree that the key lacks leaves alone. */
  getRootNote(index: number, tonic: Note, output: Note): Note {
    const degree = getDegrees(this.mode)[index];
    if (degree) Interval.parse(degree.root).addTo(tonic, output);
    return output;
  }

  /** Makes `output` the chord of a degree. A degree that the key lacks leaves it alone. */
  getChord(index: number, isSeventhChord: boolean, output: Chord): Chord {
    const degree = getDegrees(this.mode)[index];
    if (degree) output.setType(isSeventhChord ? degree.seventhChord : degree.triad);
    return output;
  }
}

function getDegrees(mode: KeyMode): readonly ChordDegree[] {
  checkArgument(mode in KeyMode);
  return chordDegrees[mode];
}
