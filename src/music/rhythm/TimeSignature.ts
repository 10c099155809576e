import { Fraction } from "./Fraction";
import { membersOf, readFraction, valueOr } from "./storedValues";

/** The numbers of a meter and its beats, which need not add up. */
type Meter = Pick<TimeSignature, "numerator" | "denominator" | "beats">;

/**
 * The meter of a bar: the two written numbers, never reduced, and the beats they divide into. Bars that are stored or
 * exchanged have one of the shared meters. Custom drills file their rhythms under the meter's text.
 */
export class TimeSignature extends Fraction {
  private static readonly all: TimeSignature[] = [];

  static readonly TS_2_2 = TimeSignature.share(2, 2, 1, 1);
  static readonly TS_3_2 = TimeSignature.share(3, 2, 1, 1, 1);
  static readonly TS_4_2 = TimeSignature.share(4, 2, 1, 1, 1, 1);
  static readonly TS_6_2 = TimeSignature.share(6, 2, 3, 3);
  static readonly TS_9_2 = TimeSignature.share(9, 2, 3, 3, 3);
  static readonly TS_12_2 = TimeSignature.share(12, 2, 3, 3, 3, 3);
  static readonly TS_2_4 = TimeSignature.share(2, 4, 1, 1);
  static readonly TS_3_4 = TimeSignature.share(3, 4, 1, 1, 1);
  static readonly TS_4_4 = TimeSignature.share(4, 4, 1, 1, 1, 1);
  static readonly TS_6_4 = TimeSignature.share(6, 4, 3, 3);
  static readonly TS_9_4 = TimeSignature.share(9, 4, 3, 3, 3);
  static readonly TS_12_4 = TimeSignature.share(12, 4, 3, 3, 3, 3);
  static readonly TS_2_8 = TimeSignature.share(2, 8, 1, 1);
  static readonly TS_3_8 = TimeSignature.share(3, 8, 1, 1, 1);
  static readonly TS_4_8 = TimeSignature.share(4, 8, 1, 1, 1, 1);
  static readonly TS_6_8 = TimeSignature.share(6, 8, 3, 3);
  static readonly TS_9_8 = TimeSignature.share(9, 8, 3, 3, 3);
  static readonly TS_12_8 = TimeSignature.share(12, 8, 3, 3, 3, 3);
  static readonly TS_2_16 = TimeSignature.share(2, 16, 1, 1);
  static readonly TS_3_16 = TimeSignature.share(3, 16, 1, 1, 1);
  static readonly TS_4_16 = TimeSignature.share(4, 16, 1, 1, 1, 1);
  static readonly TS_6_16 = TimeSignature.share(6, 16, 3, 3);
  static readonly TS_9_16 = TimeSignature.share(9, 16, 3, 3, 3);
  static readonly TS_12_16 = TimeSignature.share(12, 16, 3, 3, 3, 3);
  static readonly TS_5_8_3_2 = TimeSignature.share(5, 8, 3, 2);
  static readonly TS_5_8_2_3 = TimeSignature.share(5, 8, 2, 3);
  static readonly TS_5_8_2_2_1 = TimeSignature.share(5, 8, 2, 2, 1);
  static readonly TS_7_8_2_2_3 = TimeSignature.share(7, 8, 2, 2, 3);
  static readonly TS_7_8_3_2_2 = TimeSignature.share(7, 8, 3, 2, 2);
  static readonly TS_7_8_2_3_2 = TimeSignature.share(7, 8, 2, 3, 2);
  static readonly TS_7_8_2_2_2_1 = TimeSignature.share(7, 8, 2, 2, 2, 1);
  static readonly TS_8_8_3_3_2 = TimeSignature.share(8, 8, 3, 3, 2);
  static readonly TS_8_8_3_2_3 = TimeSignature.share(8, 8, 3, 2, 3);
  static readonly TS_8_8_2_3_3 = TimeSignature.share(8, 8, 2, 3, 3);
  static readonly TS_9_8_2_2_2_3 = TimeSignature.share(9, 8, 2, 2, 2, 3);
  static readonly TS_11_8_3_3_3_2 = TimeSignature.share(11, 8, 3, 3, 3, 2);
  static readonly TS_11_8_2_2_2_2_3 = TimeSignature.share(11, 8, 2, 2, 2, 2, 3);
  static readonly TS_5_4 = TimeSignature.share(5, 4, 1, 1, 1, 1, 1);
  static readonly TS_7_4 = TimeSignature.share(7, 4, 1, 1, 1, 1, 1, 1, 1);
  static readonly TS_8_4 = TimeSignature.share(8, 4, 1, 1, 1, 1, 1, 1, 1, 1);

  /** In whole notes, but not reduced: the numerator of a beat counts denominator notes of the meter. */
  readonly beats: readonly Fraction[];

  /** The beats follow as pairs of numerator and denominator: 5, 8, 3, 8, 2, 8 is 5/8 (3+2). */
  constructor(numerator: number, denominator: number, ...beatPairs: number[]) {
    super(numerator, denominator);
    this.beats = Array.from({ length: beatPairs.length / 2 }, (_, i) =>
      Object.freeze(new Fraction(beatPairs[2 * i], beatPairs[2 * i + 1])),
    );
    const sum = new Fraction(0, 1);
    for (const beat of this.beats) sum.addFraction(beat);
    const isValid =
      numerator >= 1 &&
      numerator <= 24 &&
      [1, 2, 4, 8, 16, 32].includes(denominator) &&
      this.beats.length > 0 &&
      sum.isEqualToFraction(this);
    if (!isValid) throw new Error(`Invalid time signature: ${numerator}, ${denominator}, ${beatPairs.join(",")}`);
    Object.freeze(this);
  }

  /** The beats are given by their numerators alone. */
  private static share(numerator: number, denominator: number, ...beats: number[]): TimeSignature {
    const timeSignature = new TimeSignature(numerator, denominator, ...beats.flatMap((beat) => [beat, denominator]));
    TimeSignature.all.push(timeSignature);
    return timeSignature;
  }

  /** The shared meter that was stored, absent when there is none. What the object leaves out is taken from 2/4. */
  static fromJSONObject(object: unknown): TimeSignature | undefined {
    const { numerator, denominator, beats } = membersOf(object);
    const { TS_2_4 } = TimeSignature;
    return TimeSignature.getClassVariable({
      numerator: valueOr(numerator, TS_2_4.numerator),
      denominator: valueOr(denominator, TS_2_4.denominator),
      beats: Array.isArray(beats) ? beats.map(readFraction) : TS_2_4.beats,
    });
  }

  /** The shared meter with the same numbers and beats, absent when there is none. */
  static getClassVariable(meter: Meter): TimeSignature | undefined {
    return TimeSignature.all.find((timeSignature) => timeSignature.consistsOf(meter));
  }

  getNumberOfBeats(): number {
    return this.beats.length;
  }

  /** Beats are counted from 1. */
  getBeat(index: number): Fraction {
    const beat = this.beats[index - 1];
    if (!beat) throw new Error(`Wrong beat for time signature ${this.toString()}: ${index}`);
    return beat;
  }

  isCompoundTimeSignature(): boolean {
    return this.numerator >= 6 && this.numerator % 3 === 0 && this.beats.every((beat) => beat.numerator === 3);
  }

  /** Whether both numbers are printed with one digit each. */
  isSingleDigit(): boolean {
    return this.numerator < 10 && this.denominator < 10;
  }

  /** Whether the beats from one to another, both included, are equally long. */
  hasRegularBeats(from = 1, to = this.beats.length): boolean {
    const first = this.getBeat(from);
    for (let index = from + 1; index <= to; index++) {
      if (!this.getBeat(index).isEqualToFraction(first)) return false;
    }
    return true;
  }

  /** Whether none of these beats divides into three. */
  hasSimpleBeats(from: number, to: number): boolean {
    return this.beats.slice(from - 1, to).every((beat) => beat.numerator !== 3);
  }

  override equals(other: unknown): boolean {
    return other instanceof TimeSignature && this.consistsOf(other);
  }

  override toString(): string {
    const numbers = super.toString();
    return this.hasRegularBeats() ? numbers : `${numbers} (${this.getIrregularBeatsString()})`;
  }

  /** "2+2+3", or nothing when all beats are equally long. */
  getIrregularBeatsString(): string {
    return this.hasRegularBeats() ? "" : this.beats.map((beat) => beat.numerator).join("+");
  }

  private consistsOf({ numerator, denominator, beats }: Meter): boolean {
    return (
      this.numerator === numerator &&
      this.denominator === denominator &&
      this.beats.length === beats.length &&
      this.beats.every((beat, i) => beat.isEqualToFraction(beats[i]!))
    );
  }
}
