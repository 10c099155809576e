import { Fraction } from "./Fraction";
import type { MusicItem } from "./MusicItem";
import { MusicItemSequence } from "./MusicItemSequence";
import { NoteValue } from "./NoteValue";
import { readMusicItem } from "./readMusicItem";
import { membersOf } from "./storedValues";
import { Tie } from "./Tie";
import { Tuplet } from "./Tuplet";

/** A building block of generated rhythms, such as two eighths, a tie, or a marker whose tuplet other blocks will fill. */
export class RhythmElement extends MusicItemSequence {
  /** The time it takes in a bar. Notes under a marker of its own count at their real length, all others as written. */
  readonly fraction = new Fraction(0, 1);

  constructor(...items: MusicItem[]) {
    super();
    this.elements.push(...items);
    this.updateFraction();
  }

  /** Items of an unknown kind are left out. */
  static fromJSONObject(object: unknown): RhythmElement {
    const { elements } = membersOf(object);
    const items = Array.isArray(elements) ? elements.map(readMusicItem) : [];
    return new RhythmElement(...items.filter((item) => item !== undefined));
  }

  isSimple(): boolean {
    return this.elements.length === 1;
  }

  isATie(): boolean {
    return this.isSimple() && this.elements[0] instanceof Tie;
  }

  isATuplet(): boolean {
    return this.isSimple() && this.elements[0] instanceof Tuplet;
  }

  equals(other: unknown): boolean {
    return other instanceof RhythmElement && this.hasSameElements(other);
  }

  toString(): string {
    return `[${this.elements.join(",")}]`;
  }

  private updateFraction(): void {
    this.fraction.setValue(0, 1);
    const consumed = new Fraction();
    let tuplet: Tuplet | undefined;
    for (const item of this.elements) {
      if (item instanceof Tuplet) {
        tuplet = item;
        consumed.setValue(0, 1);
      } else if (item instanceof NoteValue && tuplet) {
        tuplet.addRealNoteValueFraction(item, this.fraction);
        consumed.addFraction(item.fraction);
        if (tuplet.isTupletConsumed(consumed)) tuplet = undefined;
      } else if (item instanceof NoteValue) {
        this.fraction.addFraction(item.fraction);
      }
    }
  }
}
