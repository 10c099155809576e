import { Cursor } from "../Cursor";
import { NoteValue } from "../NoteValue";
import type { EditedBar } from "./edits";
import { getPlaces, isBefore } from "./places";

/** Moves a cursor by one note value. Ties and tuplet markers are no stops. Tells whether there was a way to go. */
export function moveCursor(
  { elements, timeSignature }: EditedBar,
  cursor: Cursor,
  direction: "left" | "right",
): boolean {
  const places = getPlaces(elements, timeSignature);
  if (direction === "left") {
    Cursor.clone(places.findLast((place) => isBefore(place, cursor)) ?? places[0]!, cursor);
    return true;
  }
  const next = elements.findIndex((item, i) => item instanceof NoteValue && !isBefore(places[i]!, cursor));
  if (next < 0) return false;
  Cursor.clone(places[next + 1]!, cursor);
  return true;
}
