import { Cursor } from "../Cursor";
import { Fraction } from "../Fraction";
import type { MusicItem } from "../MusicItem";
import { NoteValue } from "../NoteValue";
import { NoteValueType } from "../NoteValueType";
import type { TimeSignature } from "../TimeSignature";
import { Tuplet } from "../Tuplet";
import { copyOf } from "./places";

export function repeatBlank(fraction: Fraction, count: number): NoteValue[] {
  return Array<NoteValue>(count).fill(NoteValue.get(fraction, NoteValueType.Blank));
}

/**
 * Blanks from a place in a bar on. They cross no beat, except in a tuplet, which keeps its own time. Absent when it
 * would take notes too short to be written.
 */
export function writeBlanks(length: Fraction, start: Cursor): NoteValue[] | undefined {
  const blanks: NoteValue[] = [];
  const place = copyOf(start);
  const rest = Fraction.clone(length);
  while (rest.isGreaterThan(0, 1) && place.completedBeats < place.numberOfBeats) {
    const isInBeat = place.tuplet || rest.isLessThanFraction(place.beatRemainingFraction);
    const piece = Fraction.clone(isInBeat ? rest : place.beatRemainingFraction);
    const blank = NoteValue.find(piece, NoteValueType.Blank);
    const unit = new Fraction(1, piece.getReducedDenominator());
    if (blank) blanks.push(blank);
    else if (NoteValue.find(unit, NoteValueType.Blank)) blanks.push(...repeatBlank(unit, piece.getReducedNumerator()));
    else return undefined;
    place.moveForwardBy(piece);
    rest.subtractFraction(piece);
  }
  return blanks;
}

/**
 * Splits the blanks that cross a beat and joins those within one, as far as they can be written. The first tuplet and
 * all behind it stay as they are.
 */
export function simplifyBlanks(items: readonly MusicItem[], timeSignature: TimeSignature): MusicItem[] {
  const firstTuplet = items.findIndex((item) => item instanceof Tuplet);
  const end = firstTuplet < 0 ? items.length : firstTuplet;
  const simplified: MusicItem[] = [];
  const place = new Cursor(timeSignature);
  let { beat } = place;
  let beatStart = 0;
  for (const item of items.slice(0, end)) {
    for (const piece of (isBlank(item) && writeBlanks(item.fraction, place)) || [item]) {
      if (place.beat !== beat) [beat, beatStart] = [place.beat, simplified.length];
      simplified.push(piece);
      joinLastBlanks(simplified, beatStart);
      place.moveForward(piece);
    }
  }
  return [...simplified, ...items.slice(end)];
}

/** Joins the blanks at the end of a list into one, as many as one value can hold. Items before `firstIndex` stay. */
function joinLastBlanks(items: MusicItem[], firstIndex: number): void {
  for (let start = firstIndex; start < items.length - 1; start++) {
    const blanks = items.slice(start);
    if (!blanks.every(isBlank)) continue;
    const sum = new Fraction(0, 1);
    for (const blank of blanks) sum.addFraction(blank.fraction);
    const joined = NoteValue.find(sum, NoteValueType.Blank);
    if (joined) items.splice(start, blanks.length, joined);
  }
}

function isBlank(item: MusicItem): item is NoteValue {
  return item instanceof NoteValue && item.isBlank();
}
