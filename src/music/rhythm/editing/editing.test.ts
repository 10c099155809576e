/*
 * Tests typing, erasing and moving in a bar, with the bar and the cursor written as one line of
 * text in which "|" marks the cursor. Tables cover single steps: `written` builds the start and
 * the expected end from such lines, and `stateOf` turns both into comparable text. Refused edits
 * are held to a stricter standard, as the full text of bar and cursor has to stay the same. A
 * property test then runs random sessions and checks after each edit that the bar is exactly full
 * and the cursor stands between items.
 */
import fc from "fast-check";
import { expect, test } from "vitest";
import { Bar } from "../Bar";
import { Cursor } from "../Cursor";
import type { MusicItem } from "../MusicItem";
import { NoteValue } from "../NoteValue";
import { RhythmElement } from "../RhythmElement";
import { itemsOf } from "../rhythmForTests";
import { Tie } from "../Tie";
import { TimeSignature } from "../TimeSignature";
import { Tuplet } from "../Tuplet";

const { TS_2_2, TS_2_4, TS_4_4, TS_6_8 } = TimeSignature;

/** A bar and a cursor that stands where "|" is written. */
function written(rhythm: string, timeSignature: TimeSignature): { bar: Bar; cursor: Cursor } {
  // With "|" at either end one half is empty, and it becomes an empty list without being parsed.
  const [behind, ahead] = rhythm.split("|").map((items) => (items.trim() ? itemsOf(items.trim()) : []));
  const bar = new Bar(timeSignature);
  bar.add(new RhythmElement(...behind!, ...ahead!));
  const cursor = new Cursor(timeSignature);
  // Walking over the items, instead of setting a position, also brings the cursor into a tuplet
  // when its marker stands in front of "|".
  for (const item of behind!) cursor.moveForward(item);
  return { bar, cursor };
}

/** Where a cursor stands, without the working values of its last move. */
function placeOf({ barConsumedFraction, tuplet, tupletRemainingFraction }: Cursor): string {
  // The float makes 2/8 and 1/4 the same place. The tuplet and what remains of it are needed too,
  // because in front of a marker and right behind it the same length of the bar is consumed.
  return [barConsumedFraction.getFloatValue(), tuplet, tuplet && tupletRemainingFraction].join(" ");
}

function stateOf({ bar, cursor }: { bar: Bar; cursor: Cursor }): string {
  return `${bar.toString()} at ${placeOf(cursor)}`;
}

// A new item covers what lies ahead, and time left over from a covered item becomes blanks that
// break at beats. An eighth over a half leaves 3/8, written 1/8B up to the beat and then 1/4B. In
// 2/2 a dotted eighth leaves 5/16 of its beat, which no single value holds, hence 1/4B 1/16B.
test.each([
  { meter: TS_4_4, before: "| 1/4B 1/4B 1/4B 1/4B", item: "1/2", after: "1/2 | 1/4B 1/4B" },
  { meter: TS_4_4, before: "| 1/2 1/4B 1/4B", item: "1/8", after: "1/8 | 1/8B 1/4B 1/4B 1/4B" },
  { meter: TS_6_8, before: "1/8 | 1/4B 1/4DB", item: "1/4D", after: "1/8 1/4D | 1/4B" },
  { meter: TS_2_2, before: "| 1/2B 1/2B", item: "1/8D", after: "1/8D | 1/4B 1/16B 1/2B" },
  // Tuplets bring blanks along and are filled from inside.
  { meter: TS_2_4, before: "| 1/4B 1/4B", item: "3(:2){1/8}", after: "3(:2){1/8} | 1/8B 1/8B 1/8B 1/4B" },
  { meter: TS_2_4, before: "3(:2){1/8} | 1/8B 1/8B 1/8B 1/4B", item: "1/8", after: "3(:2){1/8} 1/8 | 1/8B 1/8B 1/4B" },
  { meter: TS_2_4, before: "3(:2){1/8} 1/8 | 1/4 1/4", item: "1/8R", after: "3(:2){1/8} 1/8 1/8R | 1/8B 1/4" },
  { meter: TS_2_4, before: "3(:2){1/8} 1/4 | 1/8 1/4", item: "1/8R", after: "3(:2){1/8} 1/4 1/8R | 1/4" },
  // From outside they are replaced as a whole, wherever they begin.
  { meter: TS_2_4, before: "| 3(:2){1/8} 1/8 1/8 1/8 1/4", item: "1/8", after: "1/8 | 1/8B 1/4" },
  { meter: TS_2_4, before: "| 1/4 3(:2){1/8} 1/8 TIE 1/4 TIE", item: "1/4D", after: "1/4D | 1/8B" },
  { meter: TS_2_4, before: "1/4 | TIE 3(:2){1/8} 1/4 1/8", item: "1/16", after: "1/4 TIE 1/16 | 1/8DB" },
  // A tie in front of the cursor leads to the new item; one behind what is covered has lost its note.
  { meter: TS_4_4, before: "1/4 | TIE 1/4 1/2", item: "1/2", after: "1/4 TIE 1/2 | 1/4B" },
  { meter: TS_4_4, before: "| 1/4 TIE 1/4 1/2 TIE", item: "1/4R", after: "1/4R | 1/4 1/2 TIE" },
  { meter: TS_4_4, before: "1/2 | 1/2 TIE", item: "1/2", after: "1/2 1/2 |" },
  { meter: TS_2_4, before: "1/4 | 1/4", item: "TIE", after: "1/4 | TIE 1/4" },
  { meter: TS_2_4, before: "1/4 1/4 |", item: "TIE", after: "1/4 1/4 | TIE" },
  { meter: TS_2_4, before: "1/4 3(:2){1/8} | 1/8 1/4", item: "TIE", after: "1/4 TIE 3(:2){1/8} | 1/8 1/4" },
])("$item at $before gives $after", ({ meter, before, item, after }) => {
  const { bar, cursor } = written(before, meter);
  expect(bar.addElementAtCursor(cursor, itemsOf(item)[0]!)).toBe(true);
  expect(stateOf({ bar, cursor })).toBe(stateOf(written(after, meter)));
});

// Among the reasons: a second tie in the same place, an item longer than the rest of the bar (3/8
// where 1/4 is left) or of the tuplet, and a tuplet inside a tuplet. In the last row 3/64 would
// replace part of 1/16.
test.each([
  { before: "1/4 | TIE 1/4", item: "TIE" },
  { before: "1/4 1/4 | TIE", item: "TIE" },
  { before: "1/4 3(:2){1/8} | TIE 1/8 1/4", item: "TIE" },
  { before: "1/4 1/4 |", item: "1/32" },
  { before: "1/4 | 1/4B", item: "1/4D" },
  { before: "| 3(:2){1/8} 1/8 1/8 1/8 1/4", item: "1/1" },
  { before: "3(:2){1/8} 1/4 | 1/8B 1/4", item: "1/4" },
  { before: "3(:2){1/8} | 1/8B 1/8B 1/8B 1/4", item: "3(:2){1/32}" },
  { before: "| 1/4 3(:2){1/8} 1/8 1/8 1/8", item: "3(:2){1/2}" },
  // A 64th would be left over.
  { before: "| 1/16 1/8D 1/4", item: "1/32D" },
])("$item is refused at $before and leaves no trace", ({ before, item }) => {
  const { bar, cursor } = written(before, TS_2_4);
  // Takes the cursor's own text, not `placeOf`, so even its working values must be unchanged after
  // a refusal.
  const state = `${bar.toString()} ${cursor.toString()}`;
  expect(bar.addElementAtCursor(cursor, itemsOf(item)[0]!)).toBe(false);
  expect(`${bar.toString()} ${cursor.toString()}`).toBe(state);
});

// Erasing puts blanks in place of the item and steps back in front of them. A freed 1/8 can join
// the 1/8B before it to 1/4B; the boundary between them is gone, so the cursor goes to the front
// of the joined blank. A tie takes no time and leaves no blank, while erasing a marker clears its
// whole tuplet. Behind an earlier tuplet the blanks stay 1/8B 1/8B, in keeping with
// `simplifyBlanks`. At the start of the bar nothing is removed.
test.each([
  { meter: TS_2_4, before: "1/4 1/4 |", removed: "1/4", after: "1/4 | 1/4B" },
  { meter: TS_2_4, before: "1/8B 1/8 | 1/4", removed: "1/8", after: "| 1/4B 1/4" },
  { meter: TS_2_4, before: "1/4D | 1/8", removed: "1/4D", after: "| 1/4B 1/8B 1/8" },
  { meter: TS_4_4, before: "1/8 1/2D | 1/8", removed: "1/2D", after: "1/8 | 1/8B 1/4B 1/4B 1/8B 1/8" },
  { meter: TS_2_4, before: "1/4 | TIE 1/4", removed: "TIE", after: "1/4 | 1/4" },
  { meter: TS_2_4, before: "| TIE 1/2", removed: "TIE", after: "| 1/2" },
  { meter: TS_2_4, before: "3(:2){1/8} 1/8 1/4 | 1/4", removed: "1/4", after: "3(:2){1/8} 1/8 | 1/4B 1/4" },
  { meter: TS_2_4, before: "3(:2){1/8} | 1/8 TIE 1/4 1/4", removed: "3(:2){1/8}", after: "| 1/4B 1/4" },
  {
    meter: TS_2_4,
    before: "3(:2){1/8} 1/4 1/8 3(:2){1/8} | 1/4 1/8",
    removed: "3(:2){1/8}",
    after: "3(:2){1/8} 1/4 1/8 | 1/8B 1/8B",
  },
  { meter: TS_2_4, before: "| 1/2", removed: undefined, after: "| 1/2" },
  { meter: TS_2_4, before: "| 3(:2){1/8} 1/8 1/4 1/4", removed: undefined, after: "| 3(:2){1/8} 1/8 1/4 1/4" },
])("erasing at $before takes out $removed", ({ meter, before, removed, after }) => {
  const { bar, cursor } = written(before, meter);
  // The removed item is returned; `?.` lets the rows with nothing to erase compare undefined.
  expect(bar.removeElementBeforeCursor(cursor)?.toString()).toBe(removed);
  expect(stateOf({ bar, cursor })).toBe(stateOf(written(after, meter)));
});

// The two directions stop at different places around a tuplet. To the right, the marker and its
// first note are passed in one step. To the left there is a stop between them, and the next step
// passes the marker together with the item in front of it, or the marker alone when it opens the
// bar. A tie is passed along with the note it leads to.
test.each([
  { direction: "right", stops: ["| 1/4 TIE 1/4", "1/4 | TIE 1/4", "1/4 TIE 1/4 |"] },
  {
    direction: "right",
    stops: [
      "| 1/4 3(:2){1/8} 1/4 1/8",
      "1/4 | 3(:2){1/8} 1/4 1/8",
      "1/4 3(:2){1/8} 1/4 | 1/8",
      "1/4 3(:2){1/8} 1/4 1/8 |",
    ],
  },
  {
    direction: "left",
    stops: [
      "1/4 3(:2){1/8} 1/4 1/8 |",
      "1/4 3(:2){1/8} 1/4 | 1/8",
      "1/4 3(:2){1/8} | 1/4 1/8",
      "| 1/4 3(:2){1/8} 1/4 1/8",
    ],
  },
  { direction: "left", stops: ["3(:2){1/8} | 1/4 1/8 1/4", "| 3(:2){1/8} 1/4 1/8 1/4"] },
] as const)("to the $direction from $stops", ({ direction, stops }) => {
  // One cursor goes through all stops, so an error in one move shows in the later ones as well.
  const { bar, cursor } = written(stops[0], TS_2_4);
  for (const stop of stops.slice(1)) {
    expect(bar.moveCursor(cursor, direction)).toBe(true);
    expect(stateOf({ bar, cursor })).toBe(stateOf(written(stop, TS_2_4)));
  }
  // At the end there is nowhere to go; at the start "left" counts as done.
  expect(bar.moveCursor(cursor, direction)).toBe(direction === "left");
  // Whatever the extra move returned, bar and cursor must still be at the last stop.
  expect(stateOf({ bar, cursor })).toBe(stateOf(written(stops.at(-1)!, TS_2_4)));
});

test("whatever is typed, the bar stays full and the cursor on a boundary, and a refusal leaves no trace", () => {
  // The constants are static fields, so Object.values finds them, and new ones join the test by
  // themselves. The filter is needed because other static fields come along, such as the array in
  // which Tuplet keeps its constants.
  const noteValues = Object.values(NoteValue).filter((value) => value instanceof NoteValue);
  const tuplets = Object.values(Tuplet).filter((value) => value instanceof Tuplet);
  const meters = Object.values(TimeSignature).filter((value) => value instanceof TimeSignature);
  // Weights are relative: of 14 draws about 6 are note values, 3 tuplets and 5 something else.
  // Without them the many constants would not matter, as each group would be drawn equally often.
  const edit = fc.oneof(
    { weight: 6, arbitrary: fc.constantFrom<MusicItem[]>(...noteValues) },
    { weight: 3, arbitrary: fc.constantFrom<MusicItem[]>(...tuplets) },
    { weight: 5, arbitrary: fc.constantFrom(Tie.INSTANCE, "left", "right", "erase") },
  );
  const session = fc.array(edit, { minLength: 5, maxLength: 15 });
  // On a failure fast-check shrinks the session to a shorter one that still fails, which is why
  // bar and cursor are created anew inside the property.
  fc.assert(
    fc.property(fc.constantFrom(...meters), session, (timeSignature, edits) => {
      const bar = new Bar(timeSignature);
      // Starts from a full bar, as the check after each edit requires; the edits only have to keep
      // it so.
      bar.clearAndFillWithBlanks();
      const cursor = new Cursor(timeSignature);
      for (const item of edits) {
        const before = `${bar.toString()} ${cursor.toString()}`;
        if (item === "left" || item === "right") bar.moveCursor(cursor, item);
        else if (item === "erase") bar.removeElementBeforeCursor(cursor);
        else if (!bar.addElementAtCursor(cursor, item as MusicItem)) {
          // Only a refused insertion is compared with the state before it. Moves and erasures are
          // judged by the checks below alone.
          expect(`${bar.toString()} ${cursor.toString()}`).toBe(before);
        }

        const elements = bar.elements;
        // Equality catches both a gap and an overflow. Tuplets have to count with the time they
        // really take, or a bar with a triplet would seem too long.
        expect(new RhythmElement(...elements).fraction.isEqualToFraction(timeSignature)).toBe(true);
        // Fails on tuplets within tuplets and on two ties in a row.
        Bar.listNotes([bar]);
        const place = placeOf(cursor);
        const walk = new Cursor(timeSignature);
        // A second cursor walks the bar from its start and looks for the same place after each
        // item. The leading undefined stands for the start itself, before any item is passed.
        const isBoundary = [undefined, ...elements].some((element) => {
          if (element) walk.moveForward(element);
          return placeOf(walk) === place;
        });
        expect(isBoundary).toBe(true);
      }
    }),
    { numRuns: 200 },
  );
});
