import type { Cursor } from "../Cursor";
import { Fraction } from "../Fraction";
import type { MusicItem } from "../MusicItem";
import { NoteValue } from "../NoteValue";
import { Tie } from "../Tie";
import { Tuplet } from "../Tuplet";
import { repeatBlank, writeBlanks } from "./blanks";
import { type Edit, type EditedBar, countTupletItems, finishEdit, splitAtCursor } from "./edits";
import { getPlaces } from "./places";

/** Writes an item over what follows the cursor. Absent when it does not fit there. */
export function insertAtCursor(bar: EditedBar, cursor: Cursor, item: MusicItem): Edit | undefined {
  const [behind, ahead] = splitAtCursor(bar, cursor);
  if (item instanceof Tie) return insertTie(behind, ahead, cursor);

  const place = getPlaces(behind, bar.timeSignature).at(-1)!;
  // Tuplets do not nest.
  if (item instanceof Tuplet && place.tuplet) return undefined;
  const length = new Fraction();
  if (item instanceof Tuplet) item.setRealTotalTupletFraction(length);
  else if (item instanceof NoteValue) Fraction.cloneInto(item.fraction, length);
  const room = place.tuplet ? place.tupletRemainingFraction : place.barRemainingFraction;
  if (length.isGreaterThanFraction(room)) return undefined;

  const { overshoot, rest } = cover(ahead, length);
  const inserted = item instanceof Tuplet ? [item, ...repeatBlank(item.noteValue.fraction, item.firstNumber)] : [item];
  const written = [...behind, ...inserted];
  const places = getPlaces(written, bar.timeSignature);
  const blanks = writeBlanks(overshoot, places.at(-1)!);
  return blanks && finishEdit([...written, ...blanks, ...rest], places[behind.length + 1]!);
}

function insertTie(behind: readonly MusicItem[], ahead: readonly MusicItem[], cursor: Cursor): Edit | undefined {
  // A tie into a tuplet stands in front of the marker, even for a cursor that is already inside.
  const index = behind.at(-1) instanceof Tuplet ? behind.length - 1 : behind.length;
  if (behind[index - 1] instanceof Tie) return undefined;
  return { elements: [...behind.toSpliced(index, 0, Tie.INSTANCE), ...ahead], cursor };
}

/** Drops what an item of some length covers, and tells by how much the last thing covered was longer. */
function cover(items: readonly MusicItem[], length: Fraction): { overshoot: Fraction; rest: MusicItem[] } {
  const rest = [...items];
  const overshoot = new Fraction(0, 1);
  overshoot.subtractFraction(length);
  while (rest.length > 0 && overshoot.isLessThan(0, 1)) {
    const covered = rest.shift();
    if (covered instanceof NoteValue) overshoot.addFraction(covered.fraction);
    if (covered instanceof Tuplet) {
      // It goes as a whole: what is left of a tuplet is none.
      covered.addRealTotalTupletFraction(overshoot);
      rest.splice(0, countTupletItems(covered, rest));
    }
  }
  // What was tied to the covered end is not tied to the new item.
  if (rest[0] instanceof Tie) rest.shift();
  return { overshoot, rest };
}
