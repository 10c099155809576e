import type { MusicItem } from "./MusicItem";
import { NoteValue } from "./NoteValue";
import { membersOf } from "./storedValues";
import { Tie } from "./Tie";
import { Tuplet } from "./Tuplet";

/** The shared item that was stored, absent when it is of an unknown kind. */
export function readMusicItem(stored: unknown): MusicItem | undefined {
  switch (membersOf(stored).musicItem_type) {
    case "noteValue":
      return NoteValue.fromJSONObject(stored);
    case "tie":
      return Tie.INSTANCE;
    case "tuplet": {
      const tuplet = Tuplet.fromJSONObject(stored);
      // Left out, it would leave its content behind at another length.
      if (!tuplet) throw new Error(`Invalid tuplet: ${JSON.stringify(stored)}`);
      return tuplet;
    }
    default:
      return undefined;
  }
}
