import { MusicItem } from "./MusicItem";

/** Makes the note value behind it continue the one before it. */
export class Tie extends MusicItem {
  static readonly INSTANCE = new Tie();

  equals(other: unknown): boolean {
    return other instanceof Tie;
  }

  toString(): string {
    return "TIE";
  }

  toJSON(): { readonly musicItem_type: "tie" } {
    return { musicItem_type: "tie" };
  }
}
