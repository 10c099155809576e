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
  private realLength = measure([]);

  constructor(...items: MusicItem[]) {
    super();
    this.setElements(items);
  }

  /** Items of an unknown kind are left out. */
  static fromJSONObject(object: unknown): RhythmElement {
    const { elements } = membersOf(object);
    const element = new RhythmElement();
    for (const stored of Array.isArray(elements) ? elements : []) {
      const item = readMusicItem(stored);
      if (item) element.add(item);
    }
    return element;
  }

  /** The time it takes in a bar. Notes under a marker of its own count at their real length, all others as written. */
  get fraction(): Fraction {
    return this.realLength;
  }

  add(item: MusicItem): void {
    this.setElements([...this.items, item]);
  }

  clearElements(): void {
    this.setElements([]);
  }

  /** Whether rhythms can be made of it: it has a note value, or is a single tie or a marker for others to fill. */
  isValid(): boolean {
    return this.isSimple() || this.getNumberOfNoteValues() > 0;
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

  toJSON() {
    const { elements, fraction } = this;
    return { elements, fraction };
  }

  private setElements(items: readonly MusicItem[]): void {
    this.items = items;
    this.realLength = measure(items);
  }
}

function measure(items: readonly MusicItem[]): Fraction {
  const length = new Fraction(0, 1);
  const consumed = new Fraction();
  let tuplet: Tuplet | undefined;
  for (const item of items) {
    if (item instanceof Tuplet) {
      tuplet = item;
      consumed.setValue(0, 1);
    } else if (item instanceof NoteValue && tuplet) {
      tuplet.addRealNoteValueFraction(item, length);
      consumed.addFraction(item.fraction);
      if (tuplet.isTupletConsumed(consumed)) tuplet = undefined;
    } else if (item instanceof NoteValue) {
      length.addFraction(item.fraction);
    }
  }
  return Object.freeze(length);
}
