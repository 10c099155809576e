import { MusicItem } from "./MusicItem";
import { NoteValue } from "./NoteValue";
import { Tie } from "./Tie";
import { Tuplet } from "./Tuplet";

const shared = [NoteValue, Tuplet, Tie]
  .flatMap((kind) => Object.values(kind))
  .filter((item) => item instanceof MusicItem);
const itemsByText = new Map(shared.map((item) => [item.toString(), item]));

/** Shared items by their own texts with blanks in between: "1/4D TIE 3(:2){1/8} 1/8 1/8R 1/8B". */
export function itemsOf(rhythm: string): MusicItem[] {
  return rhythm.split(" ").map((text) => {
    const item = itemsByText.get(text);
    if (!item) throw new Error(`No music item is written ${text}`);
    return item;
  });
}
