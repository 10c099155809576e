import type { MusicItem } from "./MusicItem";
import { NoteValue } from "./NoteValue";
import { Tie } from "./Tie";
import { Tuplet } from "./Tuplet";

/**
 * Music items in the order in which they are played. A tuplet marker is followed by its content; a tie stands between
 * the two note values that it joins, and in front of the marker when it leads into a tuplet.
 */
export abstract class MusicItemSequence {
  /** Replaced at each change and never changed itself, so that whoever reads the elements can keep them. */
  protected items: readonly MusicItem[] = [];

  get elements(): readonly MusicItem[] {
    return this.items;
  }

  abstract toString(): string;

  /** Notes, rests and blanks. */
  getNumberOfNoteValues(): number {
    return this.elements.filter((item) => item instanceof NoteValue).length;
  }

  getFirstNoteValue(): NoteValue | undefined {
    return this.elements.find((item) => item instanceof NoteValue);
  }

  getLastNoteValue(): NoteValue | undefined {
    return this.elements.findLast((item) => item instanceof NoteValue);
  }

  isStartingWithATie(): boolean {
    return this.getStartingTieIndex() >= 0;
  }

  isEndingWithATie(): boolean {
    return this.elements.at(-1) instanceof Tie;
  }

  protected hasSameElements(other: MusicItemSequence): boolean {
    return (
      this.elements.length === other.elements.length && this.elements.every((item, i) => item.equals(other.elements[i]))
    );
  }

  /** Older bars hold a tie that leads into a tuplet behind its marker. */
  protected getStartingTieIndex(): number {
    const index = this.elements[0] instanceof Tuplet ? 1 : 0;
    return this.elements[index] instanceof Tie ? index : -1;
  }
}
