/** An item of a written bar: a note value, the marker that opens a tuplet, or a tie. */
export abstract class MusicItem {
  abstract equals(other: unknown): boolean;
  abstract toString(): string;
  /** The stored form; "musicItem_type" tells which of the three it is. */
  abstract toJSON(): { readonly musicItem_type: string };
}
