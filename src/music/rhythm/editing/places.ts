import { Cursor } from "../Cursor";
import type { MusicItem } from "../MusicItem";
import type { TimeSignature } from "../TimeSignature";

/** A cursor for each place in a bar: in front of every item and behind the last one. */
export function getPlaces(items: readonly MusicItem[], timeSignature: TimeSignature): Cursor[] {
  const place = new Cursor(timeSignature);
  const places = [copyOf(place)];
  for (const item of items) {
    place.moveForward(item);
    places.push(copyOf(place));
  }
  return places;
}

export function isBefore(place: Cursor, other: Cursor): boolean {
  return place.barConsumedFraction.isLessThanFraction(other.barConsumedFraction);
}

export function copyOf(cursor: Cursor): Cursor {
  const copy = new Cursor(cursor.timeSignature);
  Cursor.clone(cursor, copy);
  return copy;
}
