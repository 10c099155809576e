import { Fraction } from "./Fraction";
import type { MusicItem } from "./MusicItem";
import { NoteValue } from "./NoteValue";
import type { TimeSignature } from "./TimeSignature";
import { Tuplet } from "./Tuplet";

/**
 * A place in a bar, with what lies behind and ahead of it. Lengths are real ones, the time taken in the bar; only
 * inside a tuplet are they also counted as written. On a beat boundary the cursor stands at the start of the next beat.
 */
export class Cursor {
  timeSignature: TimeSignature;
  readonly barConsumedFraction = new Fraction();
  readonly barRemainingFraction = new Fraction();
  completedBeats = 0;
  readonly beatConsumedFraction = new Fraction();
  readonly beatRemainingFraction = new Fraction();
  /** The tuplet that the cursor stands in. In front of its first note it may stand inside or still outside. */
  tuplet: Tuplet | undefined;
  readonly tupletConsumedFraction = new Fraction();
  readonly tupletRemainingFraction = new Fraction();
  /** The part of the last move that would have gone beyond the bar. */
  readonly remainingFraction = new Fraction();

  constructor(timeSignature: TimeSignature) {
    this.timeSignature = timeSignature;
    this.reset();
  }

  static clone(source: Cursor, target: Cursor): void {
    target.timeSignature = source.timeSignature;
    Fraction.cloneInto(source.barConsumedFraction, target.barConsumedFraction);
    Fraction.cloneInto(source.barRemainingFraction, target.barRemainingFraction);
    target.completedBeats = source.completedBeats;
    Fraction.cloneInto(source.beatConsumedFraction, target.beatConsumedFraction);
    Fraction.cloneInto(source.beatRemainingFraction, target.beatRemainingFraction);
    target.tuplet = source.tuplet;
    Fraction.cloneInto(source.tupletConsumedFraction, target.tupletConsumedFraction);
    Fraction.cloneInto(source.tupletRemainingFraction, target.tupletRemainingFraction);
    Fraction.cloneInto(source.remainingFraction, target.remainingFraction);
  }

  get numberOfBeats(): number {
    return this.timeSignature.getNumberOfBeats();
  }

  /** The current beat, counted from 1. At the end of the bar it is still the last one. */
  get beat(): number {
    return Math.min(this.completedBeats + 1, this.numberOfBeats);
  }

  /** Back to the start of the bar, or to the start of a bar of another meter. */
  reset(timeSignature = this.timeSignature): void {
    this.timeSignature = timeSignature;
    this.barConsumedFraction.setValue(0, 1);
    Fraction.cloneInto(timeSignature, this.barRemainingFraction);
    this.completedBeats = 0;
    this.beatConsumedFraction.setValue(0, 1);
    Fraction.cloneInto(timeSignature.getBeat(1), this.beatRemainingFraction);
    this.tuplet = undefined;
    this.tupletConsumedFraction.setValue(0, 1);
    this.tupletRemainingFraction.setValue(0, 1);
    this.remainingFraction.setValue(0, 1);
  }

  /** Over the next item: into a tuplet, past a note value, or nowhere over a tie. */
  moveForward(item: MusicItem): void {
    if (item instanceof Tuplet) {
      this.tuplet = item;
      this.tupletConsumedFraction.setValue(0, 1);
      item.setFakeTotalTupletFraction(this.tupletRemainingFraction);
    } else if (item instanceof NoteValue) {
      this.moveForwardBy(item.fraction);
      if (!this.tuplet) return;
      this.tupletConsumedFraction.addFraction(item.fraction);
      this.tupletRemainingFraction.subtractFraction(item.fraction);
      if (this.tuplet.isTupletConsumed(this.tupletConsumedFraction)) this.tuplet = undefined;
    }
  }

  /** Goes through a bar from its start. While an item is handed out, the cursor stands in front of it. */
  *walk(items: Iterable<MusicItem>): Generator<MusicItem, void> {
    this.reset();
    for (const item of items) {
      yield item;
      this.moveForward(item);
    }
  }

  /** By a written length, which is shorter or longer inside a tuplet. */
  moveForwardBy(fraction: Fraction): void {
    this.setRemainingFraction(fraction);
    this.barConsumedFraction.addFraction(this.remainingFraction);
    this.barRemainingFraction.subtractFraction(this.remainingFraction);
    this.keepInsideBar();
    while (this.completedBeats < this.numberOfBeats && this.remainingFraction.isGreaterThan(0, 1)) {
      if (this.beatRemainingFraction.isGreaterThanFraction(this.remainingFraction)) {
        this.beatConsumedFraction.addFraction(this.remainingFraction);
        this.beatRemainingFraction.subtractFraction(this.remainingFraction);
        this.remainingFraction.setValue(0, 1);
      } else {
        this.remainingFraction.subtractFraction(this.beatRemainingFraction);
        this.completedBeats++;
        this.beatConsumedFraction.setValue(0, 1);
        if (this.completedBeats === this.numberOfBeats) this.beatRemainingFraction.setValue(0, 1);
        else Fraction.cloneInto(this.timeSignature.getBeat(this.beat), this.beatRemainingFraction);
      }
    }
  }

  /** Goes back by a written length. The cursor stays in the tuplet that it stands in, and enters none on its way. */
  moveBackwardBy(fraction: Fraction): void {
    this.setRemainingFraction(fraction);
    this.barConsumedFraction.subtractFraction(this.remainingFraction);
    this.barRemainingFraction.addFraction(this.remainingFraction);
    this.keepInsideBar();
    while (this.remainingFraction.isGreaterThanFraction(this.beatConsumedFraction)) {
      this.remainingFraction.subtractFraction(this.beatConsumedFraction);
      if (this.completedBeats === 0) {
        this.beatConsumedFraction.setValue(0, 1);
        Fraction.cloneInto(this.timeSignature.getBeat(1), this.beatRemainingFraction);
        return;
      }
      this.completedBeats--;
      Fraction.cloneInto(this.timeSignature.getBeat(this.beat), this.beatConsumedFraction);
      this.beatRemainingFraction.setValue(0, 1);
    }
    this.beatConsumedFraction.subtractFraction(this.remainingFraction);
    this.beatRemainingFraction.addFraction(this.remainingFraction);
    this.remainingFraction.setValue(0, 1);
  }

  toString(): string {
    const fields = [
      "timeSignature",
      "barConsumedFraction",
      "barRemainingFraction",
      "numberOfBeats",
      "completedBeats",
      "beat",
      "beatConsumedFraction",
      "beatRemainingFraction",
      "tuplet",
      "tupletConsumedFraction",
      "tupletRemainingFraction",
      "remainingFraction",
    ] as const;
    return `Cursor{${fields.map((field) => `${field}=${String(this[field] ?? null)}`).join(", ")}}`;
  }

  private setRemainingFraction(fraction: Fraction): void {
    if (this.tuplet) this.tuplet.setRealFraction(fraction, this.remainingFraction);
    else Fraction.cloneInto(fraction, this.remainingFraction);
  }

  private keepInsideBar(): void {
    if (this.barRemainingFraction.isLessThan(0, 1)) {
      Fraction.cloneInto(this.timeSignature, this.barConsumedFraction);
      this.barRemainingFraction.setValue(0, 1);
    } else if (this.barConsumedFraction.isLessThan(0, 1)) {
      this.barConsumedFraction.setValue(0, 1);
      Fraction.cloneInto(this.timeSignature, this.barRemainingFraction);
    }
  }
}
