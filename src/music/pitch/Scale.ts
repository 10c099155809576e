import { buildNotes } from "./buildNotes";
import { checkArgument } from "./checkArgument";
import { Interval } from "./Interval";
import { IntervalNumber } from "./IntervalNumber";
import type { Note } from "./Note";
import { ScaleType } from "./ScaleType";

/** The intervals above the tonic. */
const scales: Readonly<Record<ScaleType, string>> = {
  [ScaleType.Major]: "M2 M3 P4 P5 M6 M7",
  [ScaleType.NaturalMinor]: "M2 m3 P4 P5 m6 m7",
  [ScaleType.HarmonicMinor]: "M2 m3 P4 P5 m6 M7",
  [ScaleType.MelodicMinor]: "M2 m3 P4 P5 M6 M7",
  [ScaleType.MajorPentatonic]: "M2 M3 P5 M6",
  [ScaleType.MinorPentatonic]: "m3 P4 P5 m7",
  [ScaleType.Blues]: "m3 P4 A4 P5 m7",
  [ScaleType.WholeTone]: "M2 M3 A4 m6 m7",
  [ScaleType.Diminished]: "M2 m3 P4 d5 m6 M6 M7",
  [ScaleType.Ionian]: "M2 M3 P4 P5 M6 M7",
  [ScaleType.Dorian]: "M2 m3 P4 P5 M6 m7",
  [ScaleType.Phrygian]: "m2 m3 P4 P5 m6 m7",
  [ScaleType.Lydian]: "M2 M3 A4 P5 M6 M7",
  [ScaleType.Mixolydian]: "M2 M3 P4 P5 M6 m7",
  [ScaleType.Aeolian]: "M2 m3 P4 P5 m6 m7",
  [ScaleType.Locrian]: "m2 m3 P4 d5 m6 m7",
  [ScaleType.DorianFlat2]: "m2 m3 P4 P5 M6 m7",
  [ScaleType.LydianAugmented]: "M2 M3 A4 A5 M6 M7",
  [ScaleType.LydianDominant]: "M2 M3 A4 P5 M6 m7",
  [ScaleType.MixolydianFlat6]: "M2 M3 P4 P5 m6 m7",
  [ScaleType.HalfDiminished]: "M2 m3 P4 d5 m6 m7",
  [ScaleType.AlteredDominant]: "m2 m3 d4 d5 m6 m7",
  [ScaleType.LocrianNatural6]: "m2 m3 P4 d5 M6 m7",
  [ScaleType.IonianSharp5]: "M2 M3 P4 A5 M6 M7",
  [ScaleType.UkrainianDorian]: "M2 m3 A4 P5 M6 m7",
  [ScaleType.PhrygianDominant]: "m2 M3 P4 P5 m6 m7",
  [ScaleType.LydianSharp2]: "A2 M3 A4 P5 M6 M7",
  [ScaleType.AlteredDiminished]: "m2 m3 d4 d5 m6 d7",
  [ScaleType.DominantDiminished]: "m2 m3 M3 A4 P5 M6 m7",
  [ScaleType.DoubleHarmonic]: "m2 M3 P4 P5 m6 M7",
  [ScaleType.HungarianMinor]: "M2 m3 A4 P5 m6 M7",
};

/** A kind of scale. It has no tonic: the notes are built on the one that is given. */
export class Scale {
  private readonly type: ScaleType;
  private readonly intervals: readonly Interval[];

  constructor(type: ScaleType) {
    checkArgument(type in ScaleType);
    this.type = type;
    this.intervals = Interval.parseList(scales[type]);
  }

  getType(): ScaleType {
    return this.type;
  }

  /** From the tonic upwards, without unison and octave. */
  getIntervals(): readonly Interval[] {
    return this.intervals;
  }

  /**
   * Fills `output` with the notes from the tonic upwards. The first note is the tonic itself and no copy: whoever changes
   * the notes afterwards passes a copy.
   */
  getNotes(tonic: Note, output: Note[], withOctave = false): Note[] {
    const intervals = withOctave ? [...this.intervals, new Interval(IntervalNumber.Octave)] : this.intervals;
    return buildNotes(tonic, intervals, output);
  }

  /** Whether a whole answer is right. Octaves play no part. */
  isACorrectEnharmonicSet(expected: readonly Note[], given: readonly Note[]): boolean {
    return (
      given.length === expected.length &&
      expected.every((_, index) => this.isACorrectEnharmonicNoteAtIndex(expected, given, index))
    );
  }

  isACorrectEnharmonicNoteAtIndex(expected: readonly Note[], given: readonly Note[], index: number): boolean {
    const expectedNote = expected[index]!;
    const givenNote = given[index]!;
    if (givenNote.equals(expectedNote)) return true;
    return this.canBeRespelled(index) && givenNote.isEnharmonicallyEquivalentTo(expectedNote);
  }

  /** Some notes of some scales have no single right spelling: musicians write them as the passage asks. */
  canBeRespelled(index: number): boolean {
    switch (this.type) {
      case ScaleType.Blues:
        return index === 3;
      case ScaleType.AlteredDominant:
        return index >= 2 && index <= 5;
      case ScaleType.WholeTone:
      case ScaleType.Diminished:
      case ScaleType.DominantDiminished:
        return true;
      default:
        return false;
    }
  }
}
