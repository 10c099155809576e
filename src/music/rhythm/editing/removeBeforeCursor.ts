/*
 * Splits the bar at the cursor, drops the last item behind it and joins the parts again around
 * blanks, so that what follows keeps its place in the bar. After a note value or a tuplet, the
 * cursor goes to where the removed item began.
 */
import type { Cursor } from "../Cursor";
import type { MusicItem } from "../MusicItem";
import { NoteValue } from "../NoteValue";
import { Tuplet } from "../Tuplet";
import { repeatBlank } from "./blanks";
import { countTupletItems, type Edit, type EditedBar, finishEdit, splitAtCursor } from "./edits";
import { getPlaces } from "./places";

/** Takes out the item before the cursor and leaves blanks in its place. Absent when nothing stands there. */
export function removeBeforeCursor(bar: EditedBar, cursor: Cursor): (Edit & { removed: MusicItem }) | undefined {
  const [behind, ahead] = splitAtCursor(bar, cursor);
  const removed = behind.pop();
  if (!removed) return undefined;
  const place = getPlaces(behind, bar.timeSignature).at(-1)!;
  if (removed instanceof NoteValue) {
    return { removed, ...finishEdit([...behind, ...repeatBlank(removed.fraction, 1), ...ahead], place) };
  }
  if (removed instanceof Tuplet) {
    // Three eighths in the time of two leave two blank eighths.
    const blanks = repeatBlank(removed.noteValue.fraction, removed.secondNumber);
    const rest = ahead.slice(countTupletItems(removed, ahead));
    return { removed, ...finishEdit([...behind, ...blanks, ...rest], place) };
  }
  // A tie takes no time, so no blank is due and the cursor stays.
  return { removed, elements: [...behind, ...ahead], cursor };
}
