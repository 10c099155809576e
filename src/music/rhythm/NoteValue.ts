/*
 * Builds one shared note value for each combination of six lengths, up to two dots and three
 * types, and finds them again by length and type. Initialising the class runs share for each
 * constant, which fills the private list that find searches. get turns a failed search into an
 * error, and fromJSONObject goes through get, so stored data ends in a shared instance or an
 * error. Because of this, note values from these lookups can be compared by identity, while equals
 * also covers instances built with the constructor.
 */
import { Fraction } from "./Fraction";
import { MusicItem } from "./MusicItem";
import { NoteLength } from "./NoteLength";
import { NoteValueType } from "./NoteValueType";
import { membersOf, readFraction } from "./storedValues";

const { Whole, Half, Quarter, Eighth, Sixteenth, ThirtySecond } = NoteLength;
const { Note, Rest, Blank } = NoteValueType;

/** How much longer a note value gets with no, one and two dots. */
const dotFactors = { 1: [1, 1], 2: [3, 2], 3: [7, 4] } as const;

/** 1 without a dot, 2 dotted, 3 double dotted. */
type Dots = keyof typeof dotFactors;

/** A note, a rest or a blank of one written length. Bars refer to the shared instances and nobody changes them. */
export class NoteValue extends MusicItem {
  /**
   * Has to stand above the constants: static fields are initialised in the order of the text, and
   * share already pushes into this list while the first constant is built.
   */
  private static readonly all: NoteValue[] = [];

  /**
   * The constants run from the longest length to the shortest, within a length by dots, and within
   * the dots as note, rest and blank. No two of the same type have the same length, so the order
   * does not affect what find returns.
   */
  static readonly WHOLE = NoteValue.share(Whole, 1, Note);
  static readonly WHOLE_REST = NoteValue.share(Whole, 1, Rest);
  static readonly WHOLE_BLANK = NoteValue.share(Whole, 1, Blank);
  static readonly DOTTED_WHOLE = NoteValue.share(Whole, 2, Note);
  static readonly DOTTED_WHOLE_REST = NoteValue.share(Whole, 2, Rest);
  static readonly DOTTED_WHOLE_BLANK = NoteValue.share(Whole, 2, Blank);
  /**
   * Two dots add a half and a quarter: 1 + 1/2 + 1/4 is 7/4 of a whole note.
   */
  static readonly DOUBLE_DOTTED_WHOLE = NoteValue.share(Whole, 3, Note);
  static readonly DOUBLE_DOTTED_WHOLE_REST = NoteValue.share(Whole, 3, Rest);
  static readonly DOUBLE_DOTTED_WHOLE_BLANK = NoteValue.share(Whole, 3, Blank);
  static readonly HALF = NoteValue.share(Half, 1, Note);
  static readonly HALF_REST = NoteValue.share(Half, 1, Rest);
  static readonly HALF_BLANK = NoteValue.share(Half, 1, Blank);
  static readonly DOTTED_HALF = NoteValue.share(Half, 2, Note);
  static readonly DOTTED_HALF_REST = NoteValue.share(Half, 2, Rest);
  static readonly DOTTED_HALF_BLANK = NoteValue.share(Half, 2, Blank);
  static readonly DOUBLE_DOTTED_HALF = NoteValue.share(Half, 3, Note);
  static readonly DOUBLE_DOTTED_HALF_REST = NoteValue.share(Half, 3, Rest);
  static readonly DOUBLE_DOTTED_HALF_BLANK = NoteValue.share(Half, 3, Blank);
  static readonly QUARTER = NoteValue.share(Quarter, 1, Note);
  static readonly QUARTER_REST = NoteValue.share(Quarter, 1, Rest);
  static readonly QUARTER_BLANK = NoteValue.share(Quarter, 1, Blank);
  /**
   * One dot makes 3/2 of a quarter, stored as 3/8.
   */
  static readonly DOTTED_QUARTER = NoteValue.share(Quarter, 2, Note);
  static readonly DOTTED_QUARTER_REST = NoteValue.share(Quarter, 2, Rest);
  static readonly DOTTED_QUARTER_BLANK = NoteValue.share(Quarter, 2, Blank);
  static readonly DOUBLE_DOTTED_QUARTER = NoteValue.share(Quarter, 3, Note);
  static readonly DOUBLE_DOTTED_QUARTER_REST = NoteValue.share(Quarter, 3, Rest);
  static readonly DOUBLE_DOTTED_QUARTER_BLANK = NoteValue.share(Quarter, 3, Blank);
  static readonly EIGHTH = NoteValue.share(Eighth, 1, Note);
  static readonly EIGHTH_REST = NoteValue.share(Eighth, 1, Rest);
  static readonly EIGHTH_BLANK = NoteValue.share(Eighth, 1, Blank);
  static readonly DOTTED_EIGHTH = NoteValue.share(Eighth, 2, Note);
  static readonly DOTTED_EIGHTH_REST = NoteValue.share(Eighth, 2, Rest);
  static readonly DOTTED_EIGHTH_BLANK = NoteValue.share(Eighth, 2, Blank);
  static readonly DOUBLE_DOTTED_EIGHTH = NoteValue.share(Eighth, 3, Note);
  static readonly DOUBLE_DOTTED_EIGHTH_REST = NoteValue.share(Eighth, 3, Rest);
  static readonly DOUBLE_DOTTED_EIGHTH_BLANK = NoteValue.share(Eighth, 3, Blank);
  static readonly SIXTEENTH = NoteValue.share(Sixteenth, 1, Note);
  static readonly SIXTEENTH_REST = NoteValue.share(Sixteenth, 1, Rest);
  static readonly SIXTEENTH_BLANK = NoteValue.share(Sixteenth, 1, Blank);
  static readonly DOTTED_SIXTEENTH = NoteValue.share(Sixteenth, 2, Note);
  static readonly DOTTED_SIXTEENTH_REST = NoteValue.share(Sixteenth, 2, Rest);
  static readonly DOTTED_SIXTEENTH_BLANK = NoteValue.share(Sixteenth, 2, Blank);
  static readonly DOUBLE_DOTTED_SIXTEENTH = NoteValue.share(Sixteenth, 3, Note);
  static readonly DOUBLE_DOTTED_SIXTEENTH_REST = NoteValue.share(Sixteenth, 3, Rest);
  static readonly DOUBLE_DOTTED_SIXTEENTH_BLANK = NoteValue.share(Sixteenth, 3, Blank);
  static readonly THIRTY_SECOND = NoteValue.share(ThirtySecond, 1, Note);
  static readonly THIRTY_SECOND_REST = NoteValue.share(ThirtySecond, 1, Rest);
  static readonly THIRTY_SECOND_BLANK = NoteValue.share(ThirtySecond, 1, Blank);
  static readonly DOTTED_THIRTY_SECOND = NoteValue.share(ThirtySecond, 2, Note);
  static readonly DOTTED_THIRTY_SECOND_REST = NoteValue.share(ThirtySecond, 2, Rest);
  static readonly DOTTED_THIRTY_SECOND_BLANK = NoteValue.share(ThirtySecond, 2, Blank);
  /**
   * The shortest double dotted length, 7/4 of 1/32, which is 7/128.
   */
  static readonly DOUBLE_DOTTED_THIRTY_SECOND = NoteValue.share(ThirtySecond, 3, Note);
  static readonly DOUBLE_DOTTED_THIRTY_SECOND_REST = NoteValue.share(ThirtySecond, 3, Rest);
  static readonly DOUBLE_DOTTED_THIRTY_SECOND_BLANK = NoteValue.share(ThirtySecond, 3, Blank);

  /**
   * The part of a whole note without its dots, so a larger number means a shorter note.
   */
  readonly value: NoteLength;
  /**
   * One more than the number of dots.
   */
  readonly dotted: Dots;
  readonly type: NoteValueType;
  /** The length in whole notes, reduced. Callers copy it before they calculate with it. */
  readonly fraction: Fraction;

  /**
   * An instance built here directly does not enter the shared list, so find and get do not return
   * it. It still equals the shared one of the same form.
   */
  constructor(value: NoteLength, dotted: Dots, type: NoteValueType) {
    super();
    // Numeric enums also have their numbers as keys, which is why "in" finds a valid number. The
    // check comes before dotFactors is read, since an unknown number of dots would give nothing to
    // destructure below.
    if (!(value in NoteLength && dotted in dotFactors && type in NoteValueType)) {
      throw new Error(`Invalid note value: ${value}, ${dotted}, ${type}`);
    }
    this.value = value;
    this.dotted = dotted;
    this.type = type;
    // A dotted eighth takes 3 and 2, which gives 3/(2*8) = 3/16. The numerators 1, 3 and 7 are odd
    // and the denominators are powers of two, so the result is already reduced, as find needs it.
    const [numerator, denominator] = dotFactors[dotted];
    // Frozen, a shared length that somebody forgot to copy fails at once and does not change every bar.
    this.fraction = Object.freeze(new Fraction(numerator, denominator * value));
  }

  /**
   * Builds and registers in one step, so that a constant declared through it can also be found by
   * its length.
   */
  private static share(value: NoteLength, dotted: Dots, type: NoteValueType): NoteValue {
    const noteValue = new NoteValue(value, dotted, type);
    NoteValue.all.push(noteValue);
    return noteValue;
  }

  /** The shared note value of a length, if that length can be written as a single one. */
  static find(fraction: Fraction, type: NoteValueType): NoteValue | undefined {
    // The shared lengths are compared number by number, so the given one has to be in lowest
    // terms: 2/8 would match nothing, 1/4 matches the quarter.
    const numerator = fraction.getReducedNumerator();
    const denominator = fraction.getReducedDenominator();
    return NoteValue.all.find(
      (noteValue) =>
        noteValue.type === type &&
        noteValue.fraction.numerator === numerator &&
        noteValue.fraction.denominator === denominator,
    );
  }

  /** The same for lengths that have to be writable. */
  static get(fraction: Fraction, type: NoteValueType): NoteValue {
    // Checked first, because find would simply match nothing for an unknown type and the error
    // would then blame the length.
    if (!(type in NoteValueType)) throw new Error(`Invalid type: ${type}`);
    const noteValue = NoteValue.find(fraction, type);
    // Reached for lengths that need more than one note value, such as 5/16, and for those outside
    // the range, such as 1/64.
    if (!noteValue) throw new Error(`Invalid fraction: ${fraction.toString()}`);
    return noteValue;
  }

  /** The stored length decides; the written value and its dots are there for other readers. */
  static fromJSONObject(object: unknown): NoteValue {
    // Written value and dots are not even read here, so a contradiction between them and the
    // length goes unnoticed.
    const { fraction, type } = membersOf(object);
    // The cast checks nothing at run time; get refuses a type that is not in the enum.
    return NoteValue.get(readFraction(fraction), type as NoteValueType);
  }

  /**
   * False for a double dotted value, which has its own test below.
   */
  isDotted(): boolean {
    return this.dotted === 2;
  }

  isDoubleDotted(): boolean {
    return this.dotted === 3;
  }

  isNote(): boolean {
    return this.type === Note;
  }

  isRest(): boolean {
    return this.type === Rest;
  }

  /**
   * A blank is neither a note nor a rest, so code that asks for one of those has to treat it
   * separately.
   */
  isBlank(): boolean {
    return this.type === Blank;
  }

  /** Shorter than a plain length, whatever the dots. */
  isValueSmallerThan(value: NoteLength): boolean {
    // The comparison looks reversed because the numbers are parts of a whole: an eighth is smaller
    // than a quarter since 8 > 4. A dotted quarter is neither smaller nor greater than a quarter.
    return this.value > value;
  }

  /** Longer than a plain length, whatever the dots. */
  isValueGreaterThan(value: NoteLength): boolean {
    return this.value < value;
  }

  /**
   * The length follows from value and dots, so it need not be compared. Anything that is not a
   * note value, null included, gives false.
   */
  equals(other: unknown): boolean {
    return (
      other instanceof NoteValue &&
      this.value === other.value &&
      this.type === other.type &&
      this.dotted === other.dotted
    );
  }

  toString(): string {
    // The dots come before the type: a double dotted quarter rest is "1/4DDR", and a plain whole
    // note is "1/1".
    return `1/${this.value}${"D".repeat(this.dotted - 1)}${{ [Note]: "", [Rest]: "R", [Blank]: "B" }[this.type]}`;
  }

  toJSON() {
    // JSON.stringify writes the keys in the order given here, so moving them changes the stored
    // text.
    const { value, dotted, type, fraction } = this;
    return { musicItem_type: "noteValue", value, dotted, type, fraction } as const;
  }
}
