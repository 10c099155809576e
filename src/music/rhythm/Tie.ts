import { MusicItem } from "./MusicItem";

/** Makes the note value behind it continue the one before it. */
export class Tie extends MusicItem {
  static readonly INSTANCE = new Tie();

  static fromJSON(_text: string): Tie {
    return Tie.INSTANCE;
  }

  static fromJSONObject(_object: unknown): Tie {
    return Tie.INSTANCE;
  }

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
