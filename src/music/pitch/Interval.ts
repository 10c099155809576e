import { checkArgument } from "./checkArgument";
import { IntervalNumber } from "./IntervalNumber";
import { IntervalQuality } from "./IntervalQuality";
import { Note } from "./Note";
import { semitonesOfStep } from "./semitonesOfStep";

const { Perfect, Minor, Major, Diminished, Augmented } = IntervalQuality;

/** The letter of each quality, in the order of their values. */
const qualityLetters = "PmMdA";

/** The distance between two written notes, up to an eighteenth. Number and quality always fit each other. */
export class Interval {
  private number = IntervalNumber.Unison;
  private quality = Perfect;

  constructor(number = IntervalNumber.Unison, quality = Perfect) {
    this.setNumberAndQuality(number, quality);
  }

  /** Reads an interval as `toString` writes it: "m7". */
  static parse(name: string): Interval {
    return new Interval(Number(name.slice(1)) - 1, qualityLetters.indexOf(name.charAt(0)));
  }

  static parseList(names: string): Interval[] {
    return names.split(" ").map((name) => Interval.parse(name));
  }

  /** Also the order in which statistics list intervals. */
  static getId(number: IntervalNumber, quality: IntervalQuality): number {
    return number * 10 + quality;
  }

  static getNumberFromId(id: number): IntervalNumber {
    return Math.trunc(id / 10);
  }

  static getQualityFromId(id: number): IntervalQuality {
    return id % 10;
  }

  /** Unisons, fourths, fifths and their compounds can be perfect; the others are major or minor instead. */
  static isValid(number: IntervalNumber, quality: IntervalQuality): boolean {
    if (quality === Diminished || quality === Augmented) return true;
    return canBePerfect(number) === (quality === Perfect);
  }

  static numberOfSemitones(number: IntervalNumber, quality: IntervalQuality): number {
    const semitones = semitonesOfStep(number);
    switch (quality) {
      case Minor:
        return semitones - 1;
      case Diminished:
        return semitones - (canBePerfect(number) ? 1 : 2);
      case Augmented:
        return semitones + 1;
      default:
        return semitones;
    }
  }

  static isEnharmonicallyEquivalentTo(
    number1: IntervalNumber,
    quality1: IntervalQuality,
    number2: IntervalNumber,
    quality2: IntervalQuality,
  ): boolean {
    return Interval.numberOfSemitones(number1, quality1) === Interval.numberOfSemitones(number2, quality2);
  }

  /** Writes the note above into `output`, which may be `note` itself. */
  static addInterval(note: Note, number: IntervalNumber, quality: IntervalQuality, output = new Note()): Note {
    return transpose(note, number, quality, 1, output);
  }

  /** Writes the note below into `output`, which may be `note` itself. */
  static addDescendingInterval(
    note: Note,
    number: IntervalNumber,
    quality: IntervalQuality,
    output = new Note(),
  ): Note {
    return transpose(note, number, quality, -1, output);
  }

  /** Writes the interval between two notes into `output`. Answers whether it leads down to a lower sound. */
  static getInterval(first: Note, second: Note, output = new Interval()): boolean {
    const isDescending = soundingPitch(second) < soundingPitch(first);
    const [lower, higher] = isDescending ? [second, first] : [first, second];
    const number = writtenStep(higher) - writtenStep(lower);
    const semitones = soundingPitch(higher) - soundingPitch(lower);
    const notes = `n1: ${first.toString()}, n2: ${second.toString()}`;
    if (number > IntervalNumber.Eighteenth) {
      throw new Error(`We don't handle intervals bigger than eighteenth. ${notes}`);
    }
    // What sounds higher can be written lower, as B♯♯3 is above C4.
    checkArgument(number >= 0);
    const quality = [Perfect, Minor, Major, Diminished, Augmented].find(
      (candidate) => Interval.isValid(number, candidate) && Interval.numberOfSemitones(number, candidate) === semitones,
    );
    if (quality === undefined) throw new Error(`Unable to find the interval. ${notes}`);
    output.setNumberAndQuality(number, quality);
    return isDescending;
  }

  getNumber(): IntervalNumber {
    return this.number;
  }

  getQuality(): IntervalQuality {
    return this.quality;
  }

  /** The quality has to fit the new number: from a major third to a perfect fourth, both change at once. */
  setNumber(number: IntervalNumber): void {
    this.setNumberAndQuality(number, this.quality);
  }

  setQuality(quality: IntervalQuality): void {
    this.setNumberAndQuality(this.number, quality);
  }

  setNumberAndQuality(number: IntervalNumber, quality: IntervalQuality): void {
    checkArgument(number in IntervalNumber && quality in IntervalQuality && Interval.isValid(number, quality));
    this.number = number;
    this.quality = quality;
  }

  getId(): number {
    return Interval.getId(this.number, this.quality);
  }

  numberOfSemitones(): number {
    return Interval.numberOfSemitones(this.number, this.quality);
  }

  isEnharmonicallyEquivalentTo(number: IntervalNumber, quality: IntervalQuality): boolean {
    return Interval.isEnharmonicallyEquivalentTo(this.number, this.quality, number, quality);
  }

  isEnharmonicallyEquivalentToInterval({ number, quality }: Interval): boolean {
    return this.isEnharmonicallyEquivalentTo(number, quality);
  }

  /** The note above, as `addInterval` finds it. */
  addTo(note: Note, output = new Note()): Note {
    return Interval.addInterval(note, this.number, this.quality, output);
  }

  cloneInto(target: Interval): void {
    target.setNumberAndQuality(this.number, this.quality);
  }

  equals(other: Interval): boolean {
    return this.number === other.number && this.quality === other.quality;
  }

  toString(): string {
    return `${qualityLetters.charAt(this.quality)}${this.number + 1}`;
  }
}

function canBePerfect(number: IntervalNumber): boolean {
  return [0, 3, 4].includes(number % 7);
}

/** Counts letters, from C of octave 0. */
function writtenStep(note: Note): number {
  return note.getOctave() * 7 + note.getNote() - 1;
}

/** Counts semitones, from C of octave 0. */
function soundingPitch(note: Note): number {
  return note.getSoundingOctave() * 12 + note.getNumber();
}

function transpose(
  note: Note,
  number: IntervalNumber,
  quality: IntervalQuality,
  direction: 1 | -1,
  output: Note,
): Note {
  const from = note.getNote() - 1;
  const to = from + direction * number;
  // The letters alone already lead some semitones away; the alteration makes up for what is missing.
  const semitones = direction * Interval.numberOfSemitones(number, quality);
  const alteration = note.getAlteration() + semitones - (semitonesOfStep(to) - semitonesOfStep(from));
  if (Math.abs(alteration) > 2) {
    const interval = new Interval(number, quality);
    throw new Error(`A ${interval.toString()} from ${note.getName()} implies a triple sharp or a triple flat!`);
  }
  // The octave goes first: it alone can be refused, and then `output` is still what it was.
  output.setOctave(note.getOctave() + Math.floor(to / 7));
  output.setNote(to + 1);
  output.setAlteration(alteration);
  return output;
}
