/*
 * Models tuplets as immutable shared constants and converts between the length notes have on paper
 * and the time they take in a bar. Each constant is made by `share`, which also enters it in one
 * list; `get` and `fromJSONObject` search that list, so reading a stored tuplet gives back the
 * same object. The length methods write into a Fraction owned by the caller, replacing, raising or
 * lowering its value, and leave the tuplet untouched. Whole-tuplet methods multiply the unit by
 * one of the two numbers, while those for a single note or fraction scale by second over first.
 */
import type { Fraction } from "./Fraction";
import { MusicItem } from "./MusicItem";
import type { NoteLength } from "./NoteLength";
import { NoteValue } from "./NoteValue";
import { membersOf } from "./storedValues";

/**
 * The marker in front of a tuplet: the note values behind it, `firstNumber` units long as written, are played in the
 * time of `secondNumber` units. "Fake" lengths are the written ones, "real" lengths the time they take in the bar.
 */
export class Tuplet extends MusicItem {
  /**
   * Has to stand before the constants: static fields are initialised from top to bottom, and
   * `share` pushes into this list while they are being made.
   */
  private static readonly all: Tuplet[] = [];

  /**
   * Names give the unit, then the first and second number. The last argument is true just for 5
   * and 7, which occur with several second numbers and are therefore marked with both; 2, 3, 4 and
   * 6 each have one partner and show a single number.
   */
  static readonly WHOLE_2_3 = Tuplet.share(NoteValue.WHOLE, 2, 3);
  static readonly WHOLE_3_2 = Tuplet.share(NoteValue.WHOLE, 3, 2);
  static readonly WHOLE_4_6 = Tuplet.share(NoteValue.WHOLE, 4, 6);
  static readonly WHOLE_5_4 = Tuplet.share(NoteValue.WHOLE, 5, 4, true);
  static readonly WHOLE_5_6 = Tuplet.share(NoteValue.WHOLE, 5, 6, true);
  static readonly WHOLE_6_4 = Tuplet.share(NoteValue.WHOLE, 6, 4);
  static readonly WHOLE_7_4 = Tuplet.share(NoteValue.WHOLE, 7, 4, true);
  static readonly WHOLE_7_6 = Tuplet.share(NoteValue.WHOLE, 7, 6, true);
  static readonly WHOLE_7_8 = Tuplet.share(NoteValue.WHOLE, 7, 8, true);
  static readonly HALF_2_3 = Tuplet.share(NoteValue.HALF, 2, 3);
  static readonly HALF_3_2 = Tuplet.share(NoteValue.HALF, 3, 2);
  static readonly HALF_4_6 = Tuplet.share(NoteValue.HALF, 4, 6);
  static readonly HALF_5_4 = Tuplet.share(NoteValue.HALF, 5, 4, true);
  static readonly HALF_5_6 = Tuplet.share(NoteValue.HALF, 5, 6, true);
  static readonly HALF_6_4 = Tuplet.share(NoteValue.HALF, 6, 4);
  static readonly HALF_7_4 = Tuplet.share(NoteValue.HALF, 7, 4, true);
  static readonly HALF_7_6 = Tuplet.share(NoteValue.HALF, 7, 6, true);
  static readonly HALF_7_8 = Tuplet.share(NoteValue.HALF, 7, 8, true);
  static readonly QUARTER_2_3 = Tuplet.share(NoteValue.QUARTER, 2, 3);
  static readonly QUARTER_3_2 = Tuplet.share(NoteValue.QUARTER, 3, 2);
  static readonly QUARTER_4_6 = Tuplet.share(NoteValue.QUARTER, 4, 6);
  static readonly QUARTER_5_4 = Tuplet.share(NoteValue.QUARTER, 5, 4, true);
  static readonly QUARTER_5_6 = Tuplet.share(NoteValue.QUARTER, 5, 6, true);
  static readonly QUARTER_6_4 = Tuplet.share(NoteValue.QUARTER, 6, 4);
  static readonly QUARTER_7_4 = Tuplet.share(NoteValue.QUARTER, 7, 4, true);
  static readonly QUARTER_7_6 = Tuplet.share(NoteValue.QUARTER, 7, 6, true);
  static readonly QUARTER_7_8 = Tuplet.share(NoteValue.QUARTER, 7, 8, true);
  static readonly EIGHTH_2_3 = Tuplet.share(NoteValue.EIGHTH, 2, 3);
  static readonly EIGHTH_3_2 = Tuplet.share(NoteValue.EIGHTH, 3, 2);
  static readonly EIGHTH_4_6 = Tuplet.share(NoteValue.EIGHTH, 4, 6);
  static readonly EIGHTH_5_4 = Tuplet.share(NoteValue.EIGHTH, 5, 4, true);
  static readonly EIGHTH_5_6 = Tuplet.share(NoteValue.EIGHTH, 5, 6, true);
  static readonly EIGHTH_6_4 = Tuplet.share(NoteValue.EIGHTH, 6, 4);
  static readonly EIGHTH_7_4 = Tuplet.share(NoteValue.EIGHTH, 7, 4, true);
  static readonly EIGHTH_7_6 = Tuplet.share(NoteValue.EIGHTH, 7, 6, true);
  static readonly EIGHTH_7_8 = Tuplet.share(NoteValue.EIGHTH, 7, 8, true);
  static readonly SIXTEENTH_2_3 = Tuplet.share(NoteValue.SIXTEENTH, 2, 3);
  static readonly SIXTEENTH_3_2 = Tuplet.share(NoteValue.SIXTEENTH, 3, 2);
  static readonly SIXTEENTH_4_6 = Tuplet.share(NoteValue.SIXTEENTH, 4, 6);
  static readonly SIXTEENTH_5_4 = Tuplet.share(NoteValue.SIXTEENTH, 5, 4, true);
  static readonly SIXTEENTH_5_6 = Tuplet.share(NoteValue.SIXTEENTH, 5, 6, true);
  static readonly SIXTEENTH_6_4 = Tuplet.share(NoteValue.SIXTEENTH, 6, 4);
  static readonly SIXTEENTH_7_4 = Tuplet.share(NoteValue.SIXTEENTH, 7, 4, true);
  static readonly SIXTEENTH_7_6 = Tuplet.share(NoteValue.SIXTEENTH, 7, 6, true);
  static readonly SIXTEENTH_7_8 = Tuplet.share(NoteValue.SIXTEENTH, 7, 8, true);
  static readonly THIRTY_SECOND_2_3 = Tuplet.share(NoteValue.THIRTY_SECOND, 2, 3);
  static readonly THIRTY_SECOND_3_2 = Tuplet.share(NoteValue.THIRTY_SECOND, 3, 2);
  static readonly THIRTY_SECOND_4_6 = Tuplet.share(NoteValue.THIRTY_SECOND, 4, 6);
  static readonly THIRTY_SECOND_5_4 = Tuplet.share(NoteValue.THIRTY_SECOND, 5, 4, true);
  static readonly THIRTY_SECOND_5_6 = Tuplet.share(NoteValue.THIRTY_SECOND, 5, 6, true);
  static readonly THIRTY_SECOND_6_4 = Tuplet.share(NoteValue.THIRTY_SECOND, 6, 4);
  static readonly THIRTY_SECOND_7_4 = Tuplet.share(NoteValue.THIRTY_SECOND, 7, 4, true);
  static readonly THIRTY_SECOND_7_6 = Tuplet.share(NoteValue.THIRTY_SECOND, 7, 6, true);
  static readonly THIRTY_SECOND_7_8 = Tuplet.share(NoteValue.THIRTY_SECOND, 7, 8, true);

  /** The unit in which both numbers count. */
  readonly noteValue: NoteValue;
  readonly firstNumber: number;
  readonly secondNumber: number;
  /** Whether the tuplet is marked 5:4 or only 5. */
  readonly displaySecondNumber: boolean;

  /**
   * Does not enter the tuplet in the shared list, so `get` cannot find one that is made directly
   * with `new`.
   */
  constructor(noteValue: NoteValue, firstNumber: number, secondNumber: number, displaySecondNumber: boolean) {
    super();
    this.noteValue = noteValue;
    this.firstNumber = firstNumber;
    this.secondNumber = secondNumber;
    this.displaySecondNumber = displaySecondNumber;
  }

  /**
   * Creates a constant and registers it. The list is not checked for duplicates; with two entries
   * of the same unit and numbers, `get` would return the earlier one.
   */
  private static share(
    noteValue: NoteValue,
    firstNumber: number,
    secondNumber: number,
    displaySecondNumber = false,
  ): Tuplet {
    const tuplet = new Tuplet(noteValue, firstNumber, secondNumber, displaySecondNumber);
    Tuplet.all.push(tuplet);
    return tuplet;
  }

  /**
   * Linear search by unit and both numbers. How the tuplet is marked is no part of the key, since
   * no two constants differ in that alone.
   */
  static get(value: NoteLength, firstNumber: number, secondNumber: number): Tuplet | undefined {
    return Tuplet.all.find(
      (tuplet) =>
        tuplet.noteValue.value === value && tuplet.firstNumber === firstNumber && tuplet.secondNumber === secondNumber,
    );
  }

  /** Absent when no shared tuplet has that unit and these numbers. */
  static fromJSONObject(object: unknown): Tuplet | undefined {
    // The casts check nothing at run time. The strict comparisons in `get` do that work: a number
    // stored as the string "3" matches no constant and gives undefined. A stored
    // `displaySecondNumber` is ignored in favour of the constant's own.
    const { noteValue, firstNumber, secondNumber } = membersOf(object);
    return Tuplet.get(membersOf(noteValue).value as NoteLength, firstNumber as number, secondNumber as number);
  }

  /** The number or numbers printed at the tuplet. */
  getText(): string {
    // 5:4 gives "5:4", but 3:2 gives "3".
    return this.displaySecondNumber ? `${this.firstNumber}:${this.secondNumber}` : `${this.firstNumber}`;
  }

  /** Whether a written length is all that the tuplet holds. */
  isTupletConsumed(consumed: Fraction): boolean {
    // Compares with the written length, so the caller has to sum note values as written, not as
    // played. A triplet of eighths is full at 3/8, although it takes just 2/8 of the bar. A sum
    // that has gone past the end is not equal and gives false.
    const { numerator, denominator } = this.noteValue.fraction;
    return consumed.isEqualTo(numerator * this.firstNumber, denominator);
  }

  /**
   * Overwrites `out` with the time taken in the bar: 5:4 in sixteenths gives 4/16. The denominator
   * stays that of the unit in what is passed on.
   */
  setRealTotalTupletFraction(out: Fraction): void {
    const { numerator, denominator } = this.noteValue.fraction;
    out.setValue(numerator * this.secondNumber, denominator);
  }

  /**
   * Moves a running length past the whole tuplet in bar time, as if its notes had been played.
   */
  addRealTotalTupletFraction(out: Fraction): void {
    const { numerator, denominator } = this.noteValue.fraction;
    out.add(numerator * this.secondNumber, denominator);
  }

  /**
   * Undoes `addRealTotalTupletFraction`. Pairing it with the written variant would leave a
   * difference: 13/16 less the 4/16 of a 5:4 in sixteenths is 9/16, not the 1/2 from before 5/16
   * was added.
   */
  subtractRealTotalTupletFraction(out: Fraction): void {
    const { numerator, denominator } = this.noteValue.fraction;
    out.subtract(numerator * this.secondNumber, denominator);
  }

  /**
   * Overwrites `out` with the written length, the sum at which `isTupletConsumed` becomes true:
   * 5/16 for 5:4 in sixteenths.
   */
  setFakeTotalTupletFraction(out: Fraction): void {
    const { numerator, denominator } = this.noteValue.fraction;
    out.setValue(numerator * this.firstNumber, denominator);
  }

  /**
   * Counts the tuplet by its written notes, so the sum can differ from its share of the bar.
   */
  addFakeTotalTupletFraction(out: Fraction): void {
    const { numerator, denominator } = this.noteValue.fraction;
    out.add(numerator * this.firstNumber, denominator);
  }

  /**
   * Counterpart of `addFakeTotalTupletFraction`; both use the first number.
   */
  subtractFakeTotalTupletFraction(out: Fraction): void {
    const { numerator, denominator } = this.noteValue.fraction;
    out.subtract(numerator * this.firstNumber, denominator);
  }

  /**
   * The note need not have the tuplet's unit: its own length is scaled, so a quarter in a triplet
   * of eighths gets 1/6.
   */
  setRealNoteValueFraction(noteValue: NoteValue, out: Fraction): void {
    this.setRealFraction(noteValue.fraction, out);
  }

  addRealNoteValueFraction(noteValue: NoteValue, out: Fraction): void {
    this.addRealFraction(noteValue.fraction, out);
  }

  /**
   * Same scaling as in `setRealFraction`, done here directly on the note's fraction.
   */
  subtractRealNoteValueFraction({ fraction }: NoteValue, out: Fraction): void {
    out.subtract(fraction.numerator * this.secondNumber, fraction.denominator * this.firstNumber);
  }

  /**
   * Real length is the written one times second over first number. An eighth in 3:2 becomes (1 *
   * 2)/(8 * 3) = 2/24, a twelfth. Working in whole numbers keeps thirds and fifths exact, which
   * floats could not. Both parts are read before `out` is written, so the same Fraction may be
   * passed twice.
   */
  setRealFraction({ numerator, denominator }: Fraction, out: Fraction): void {
    out.setValue(numerator * this.secondNumber, denominator * this.firstNumber);
  }

  addRealFraction({ numerator, denominator }: Fraction, out: Fraction): void {
    out.add(numerator * this.secondNumber, denominator * this.firstNumber);
  }

  /**
   * Multiplies first and divides once, so rounding happens in a single step: 1/16 in 5:4 is 4/80 =
   * 0.05. Suits comparisons by size, not sums that must come out even.
   */
  getFractionRealFloatValue({ numerator, denominator }: Fraction): number {
    return (numerator * this.secondNumber) / (denominator * this.firstNumber);
  }

  /**
   * Compares by value, so it also holds for tuplets made outside the shared list. Unlike `get`, it
   * tells apart two that differ only in how they are marked.
   */
  equals(other: unknown): boolean {
    return (
      other instanceof Tuplet &&
      this.firstNumber === other.firstNumber &&
      this.secondNumber === other.secondNumber &&
      this.displaySecondNumber === other.displaySecondNumber &&
      this.noteValue.equals(other.noteValue)
    );
  }

  /**
   * Names the second number even where `getText` hides it, in the form "3(:2){1/8}" against
   * "5:4{1/16}". The brackets show that it is not printed, so both numbers and the marking can be
   * read from the text.
   */
  toString(): string {
    const numbers = this.displaySecondNumber ? this.getText() : `${this.firstNumber}(:${this.secondNumber})`;
    return `${numbers}{${this.noteValue.toString()}}`;
  }

  /**
   * JSON.stringify calls this and writes keys in the order given here, on which stored texts and
   * their test depend. The note value is passed as an object and serialised in its turn.
   */
  toJSON() {
    const { noteValue, firstNumber, secondNumber, displaySecondNumber } = this;
    return { musicItem_type: "tuplet", noteValue, firstNumber, secondNumber, displaySecondNumber } as const;
  }
}
