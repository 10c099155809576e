import { randomInt } from "../../core/utils/chance";
import { buildNotes } from "./buildNotes";
import { checkArgument } from "./checkArgument";
import type { ChordPositions } from "./chordPositions";
import { getChordSymbol } from "./getChordSymbol";
import { ChordType } from "./ChordType";
import { chordTypes } from "./chordTypes";
import { findNearestVoicing } from "./findNearestVoicing";
import { Interval } from "./Interval";
import { IntervalNumber } from "./IntervalNumber";
import { Note } from "./Note";

/** Asks for any voicing in place of a certain one. */
export const anyPosition = -2;

/** Asks for any voicing but the first, which is the close one. */
export const anyOpenPosition = -1;

/** How many octaves higher than in the chord's list an interval sounds, by the tens of its code in a voicing. */
const octavesByTens: Readonly<Record<number, number | undefined>> = { 0: 0, 7: 1, 8: 2 };

/** A kind of chord. It has no root: the notes are built on the one that is given. */
export class Chord {
  private type = ChordType.Major;
  private intervals: readonly Interval[] = [];

  constructor(type = ChordType.Major) {
    this.setType(type);
  }

  /** The first note of `output` is the root itself and no copy: whoever changes the notes afterwards passes a copy. */
  static getNotes(root: Note, intervals: readonly Interval[], output: Note[]): Note[] {
    return buildNotes(root, intervals, output);
  }

  /** Moves the lowest note an octave up to the top, `count` times. Fails, and changes nothing, when one gets too high. */
  static invert(notes: Note[], count: number): void {
    const inverted = [...notes];
    for (let i = 0; i < count; i++) {
      const lowest = inverted.shift();
      if (lowest) inverted.push(new Note(lowest.getNote(), lowest.getAlteration(), lowest.getOctave() + 1));
    }
    notes.splice(0, notes.length, ...inverted);
  }

  /** The voicings of a type, by inversion and position. */
  static getPositionsConstant(type: ChordType): ChordPositions {
    checkArgument(type in ChordType);
    const [, positions] = chordTypes[type];
    return positions;
  }

  /** The symbol without the root. `prefix` and `suffix` enclose what is raised, which is less in the compact form. */
  static getName(type: ChordType, prefix = "", suffix = "", isCompact = false): string {
    return getChordSymbol(type, prefix, suffix, isCompact);
  }

  getType(): ChordType {
    return this.type;
  }

  setType(type: ChordType): void {
    checkArgument(type in ChordType);
    const [intervals] = chordTypes[type];
    this.type = type;
    this.intervals = Interval.parseList(intervals);
  }

  /** From the root upwards. */
  getIntervals(): readonly Interval[] {
    return this.intervals;
  }

  getNotes(root: Note, output: Note[]): Note[] {
    return Chord.getNotes(root, this.intervals, output);
  }

  /**
   * Fills `output` with a voicing of an inversion, 0 being root position, and answers which one it is when it was left
   * to chance by `anyPosition` or `anyOpenPosition`. In root position the first note is `root` itself.
   */
  getPosition(root: Note, inversion: number, position: number, output: Note[]): number {
    const numberOfPositions = this.getPositions(inversion).length;
    let index = position;
    if (position === anyPosition) index = randomInt(numberOfPositions);
    else if (position === anyOpenPosition) index = 1 + randomInt(numberOfPositions - 1);
    Chord.getNotes(root, this.getIntervalsAt(inversion, index), output);
    if (inversion > 0) output.shift();
    return index;
  }

  /** The same with the voicing that leads on most smoothly from the one in which `model` was heard. */
  getPositionFromModel(
    root: Note,
    inversion: number,
    model: Chord,
    modelInversion: number,
    modelPosition: number,
    output: Note[],
  ): void {
    const isOfSameShape =
      inversion === modelInversion && Chord.getPositionsConstant(this.type) === Chord.getPositionsConstant(model.type);
    const position = isOfSameShape
      ? modelPosition
      : findNearestVoicing(
          model.getVoices(modelInversion, modelPosition),
          this.getPositions(inversion).map((_, index) => this.getVoices(inversion, index)),
        );
    this.getPosition(root, inversion, position, output);
  }

  /** Fills `output` with the intervals above the root that the codes of a voicing stand for. */
  getPositionIntervals(codes: readonly number[], output: Interval[]): Interval[] {
    output.length = 0;
    for (const code of codes) {
      const interval = this.intervals[code % 10];
      const octaves = octavesByTens[Math.floor(code / 10)];
      if (code === 7) output.push(new Interval(IntervalNumber.Octave));
      else if (code === 8) output.push(new Interval(IntervalNumber.Fifteenth));
      else if (interval && octaves !== undefined) {
        output.push(new Interval(interval.getNumber() + 7 * octaves, interval.getQuality()));
      }
    }
    return output;
  }

  getName(prefix = "", suffix = "", isCompact = false): string {
    return Chord.getName(this.type, prefix, suffix, isCompact);
  }

  toString(): string {
    return this.getName();
  }

  private getPositions(inversion: number): readonly (readonly number[])[] {
    const positions = Chord.getPositionsConstant(this.type)[inversion];
    checkArgument(positions !== undefined);
    return positions;
  }

  private getIntervalsAt(inversion: number, position: number): Interval[] {
    const codes = this.getPositions(inversion)[position];
    checkArgument(codes !== undefined);
    return this.getPositionIntervals(codes, []);
  }

  /** The interval numbers that sound, from the bass upwards. */
  private getVoices(inversion: number, position: number): number[] {
    const numbers = this.getIntervalsAt(inversion, position).map((interval) => interval.getNumber());
    return inversion === 0 ? [IntervalNumber.Unison, ...numbers] : numbers;
  }
}
