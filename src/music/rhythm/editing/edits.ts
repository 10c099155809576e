import type { Cursor } from "../Cursor";
import { Fraction } from "../Fraction";
import type { MusicItem } from "../MusicItem";
import { NoteValue } from "../NoteValue";
import { Tie } from "../Tie";
import type { TimeSignature } from "../TimeSignature";
import { Tuplet } from "../Tuplet";
import { simplifyBlanks } from "./blanks";
import { getPlaces, isBefore } from "./places";

export interface EditedBar {
  readonly timeSignature: TimeSignature;
  readonly elements: readonly MusicItem[];
}

/** The new content and cursor of a bar. The old ones stay until the whole edit is known to be possible. */
export interface Edit {
  readonly elements: readonly MusicItem[];
  readonly cursor: Cursor;
}

/**
 * The items behind and ahead of a cursor. Some of those behind it take no time: a tie leads up to the cursor, and the
 * marker of the tuplet that it stands in has been passed.
 */
export function splitAtCursor({ elements, timeSignature }: EditedBar, cursor: Cursor): [MusicItem[], MusicItem[]] {
  const items = withTiesBeforeTuplets(elements);
  const places = getPlaces(items, timeSignature);
  let count = items.filter((_, i) => isBefore(places[i]!, cursor)).length;
  if (items[count] instanceof Tie) count++;
  if (cursor.tuplet && items[count] instanceof Tuplet) count++;
  return [items.slice(0, count), items.slice(count)];
}

/** Tidies up the blanks after an edit. A cursor between two blanks that became one moves to where that one starts. */
export function finishEdit(items: readonly MusicItem[], cursor: Cursor): Edit {
  const elements = simplifyBlanks(items, cursor.timeSignature);
  const boundary = getPlaces(elements, cursor.timeSignature).findLast((place) => !isBefore(cursor, place))!;
  return { elements, cursor: isBefore(boundary, cursor) ? boundary : cursor };
}

/** Stored bars may hold the tie that leads into a tuplet behind its marker; the editor writes it in front. */
function withTiesBeforeTuplets(elements: readonly MusicItem[]): MusicItem[] {
  const items = [...elements];
  for (let i = 1; i < items.length; i++) {
    if (items[i] instanceof Tie && items[i - 1] instanceof Tuplet) items.splice(i - 1, 2, items[i]!, items[i - 1]!);
  }
  return items;
}

/** As many items as a tuplet holds, the ties between its notes among them. */
export function countTupletItems(tuplet: Tuplet, following: readonly MusicItem[]): number {
  const consumed = new Fraction(0, 1);
  const last = following.findIndex((item) => {
    if (item instanceof NoteValue) consumed.addFraction(item.fraction);
    return tuplet.isTupletConsumed(consumed);
  });
  return last + 1;
}
