/*
 * Plays sequences of keys into a staff editor and compares the bars, as text, and the cursor's
 * place with what is expected. Tables fix known sequences, moves between two staves and the
 * removal of empty bars. A property test then presses random keys and checks rules that must hold
 * after each one. `press` turns a key into an editor call, and its result tells a refused edit
 * from an accepted one, which both the tables and the property test rely on.
 */
import fc from "fast-check";
import { expect, test } from "vitest";
import { Bar } from "../rhythm/Bar";
import { Cursor } from "../rhythm/Cursor";
import { NoteValue } from "../rhythm/NoteValue";
import { itemsOf } from "../rhythm/rhythmForTests";
import { Tuplet } from "../rhythm/Tuplet";
import { staffOf } from "../staff/staffForTests";
import { StaffEditor } from "./StaffEditor";

/** Presses a key: a note, "." and ".." for dots, "<" and ">" to move, "v" and "^" to change staff, "x" to erase. */
function press(editor: StaffEditor, key: string): boolean | undefined {
  switch (key) {
    case ".":
      return editor.toggleDots(2);
    case "..":
      return editor.toggleDots(3);
    // Moves and erasing report true even when they change nothing, so they never count as refused
    // edits.
    case "<":
      editor.moveLeft();
      return true;
    case ">":
      editor.moveRight();
      return true;
    case "^":
    case "v":
      editor.moveToStaff(key === "v" ? 1 : 0);
      return true;
    case "x":
      editor.erase();
      return true;
    default: {
      // Only the first item of the parsed key is used. What is neither a note value nor a tuplet
      // is taken as a tie.
      const [item] = itemsOf(key);
      if (item instanceof NoteValue) return editor.addNoteValue(item);
      return item instanceof Tuplet ? editor.addTuplet(item, false) : editor.addTie();
    }
  }
}

/**
 * The fraction counts from the start of the bar, so the end of one bar and the start of the next
 * read differently, though they are one place to the editor.
 */
const placeOf = ({ staffIndex, barIndex, cursor }: StaffEditor) =>
  `staff ${staffIndex}, bar ${barIndex} at ${cursor.barConsumedFraction.toString()}`;

const itemsOfBars = ({ staff }: StaffEditor) => staff.getBars().map(({ elements }) => elements.join(" "));

const twoBars = ["2/4: 1/4B 1/4B", "1/4B 1/4B"];

// Keys are pressed from the start of two blank 2/4 bars. For "1/4R . ..", the rest grows from 1/4
// to 3/8 and then to 7/16, which leaves a blank sixteenth. A tuplet key also writes the tuplet's
// first note, so "3(:2){1/8}" needs only two more eighths to be full, and the cursor then stands
// at 1/4.
test.each([
  // The end of a bar and the start of the next are one place.
  { keys: "1/2 1/4", bars: ["1/2", "1/4 1/4B"], place: "bar 1 at 1/4" },
  { keys: "1/4 . 1/8", bars: ["1/4D 1/8", "1/4B 1/4B"], place: "bar 1 at 0/1" },
  { keys: "1/4 . .", bars: ["1/4 1/4B", "1/4B 1/4B"], place: "bar 0 at 1/4" },
  { keys: "1/4R . ..", bars: ["1/4DDR 1/16B", "1/4B 1/4B"], place: "bar 0 at 7/16" },
  { keys: "3(:2){1/8} 1/8R 1/8", bars: ["3(:2){1/8} 1/8 1/8R 1/8 1/4B", "1/4B 1/4B"], place: "bar 0 at 1/4" },
  // A dot leaves its note in place, also behind a blank.
  { keys: "1/8 1/8 < x > > .", bars: ["1/8B 1/8D 1/8DB", "1/4B 1/4B"], place: "bar 0 at 5/16" },
  // Ties stand on both sides of a bar line, and go together.
  { keys: "1/2 TIE 1/4", bars: ["1/2 TIE", "TIE 1/4 1/4B"], place: "bar 1 at 1/4" },
  { keys: "1/2 1/4 < TIE", bars: ["1/2 TIE", "TIE 1/4 1/4B"], place: "bar 1 at 0/1" },
  { keys: "1/2 TIE x", bars: ["1/2", "1/4B 1/4B"], place: "bar 0 at 1/2" },
  { keys: "1/2 TIE 1/4 < < < 1/4", bars: ["1/4 1/4B", "1/4 1/4B"], place: "bar 0 at 1/4" },
  { keys: "1/2 3(:2){1/8} < TIE", bars: ["1/2 TIE", "TIE 3(:2){1/8} 1/8 1/8B 1/8B 1/4B"], place: "bar 1 at 0/1" },
  // A tie at the start of a bar does not hold the cursor there.
  { keys: "1/4 1/4 TIE < 1/8", bars: ["1/4 1/8 1/8B", "1/4B 1/4B"], place: "bar 0 at 3/8" },
  { keys: "1/4 1/4 x x", bars: ["1/4B 1/4B", "1/4B 1/4B"], place: "bar 0 at 0/1" },
])("$keys writes $bars", ({ keys, bars, place }) => {
  const editor = new StaffEditor(staffOf(twoBars));
  // No key in the table may be refused. Taking a dot away with a second "." counts as accepted
  // too.
  for (const key of keys.split(" ")) expect(press(editor, key)).toBe(true);
  expect(itemsOfBars(editor)).toEqual(bars);
  expect(placeOf(editor)).toBe(`staff 0, ${place}`);
});

test("on two staves, the cursor stays at its moment or goes back to the note that sounds then", () => {
  const editor = new StaffEditor(staffOf(["4/4: 1/4 1/4 1/4 1/4", "4/4: 1/4D 1/8 1/2"], true));
  // One editor serves all keys, so each place follows from the one before. At 1/4 the lower staff
  // still sounds its dotted quarter, which lasts until 3/8, so "v" goes back to 0. From 3/8, "^"
  // goes back to the upper quarter that began at 1/4.
  const places = [">", "v", "^", ">", "v", ">", "^"].map((key) => {
    press(editor, key);
    return placeOf(editor);
  });
  expect(places).toEqual([
    "staff 0, bar 0 at 1/4",
    "staff 1, bar 0 at 0/1",
    "staff 0, bar 0 at 0/1",
    "staff 0, bar 0 at 1/4",
    "staff 1, bar 0 at 0/1",
    "staff 1, bar 0 at 3/8",
    "staff 0, bar 0 at 1/4",
  ]);
});

// `moves` counts steps to the right before the removal, and `left` the bars that must remain.
test.each([
  { what: "empty bars at the end go", bars: ["2/4: 1/2", "1/2", "1/2B", "1/4B 1/4B"], moves: 2, left: 2 },
  { what: "bars in front of a note stay", bars: ["2/4: 1/2", "1/2", "1/2B", "1/4B 1/4"], moves: 2, left: 4 },
  { what: "bars stay while the cursor is inside one", bars: ["2/4: 1/2", "1/4 1/4B", "1/2B"], moves: 2, left: 3 },
  { what: "the first bar stays", bars: ["2/4: 1/2B", "1/2B"], moves: 0, left: 2 },
])("$what", ({ bars, moves, left }) => {
  const editor = new StaffEditor(staffOf(bars));
  for (let i = 0; i < moves; i++) editor.moveRight();
  // The result must be true exactly when bars have gone, since the input helper otherwise goes on
  // to erase an item.
  expect(editor.removeEmptyBars()).toBe(left < bars.length);
  expect(editor.staff.getBars()).toHaveLength(left);
});

test("a cursor in a bar that was taken away goes to the end", () => {
  const editor = new StaffEditor(staffOf(["2/4: 1/2", "1/2B"]));
  for (let i = 0; i < 2; i++) editor.moveRight();
  // Takes the bar away without telling the editor, whose bar index now points past the end until
  // `keepInStaff` corrects it.
  editor.staff.getBars().pop();
  editor.keepInStaff();
  expect(placeOf(editor)).toBe("staff 0, bar 0 at 1/2");
});

/**
 * Keys listed twice are drawn twice as often, which makes erasing, ties and common notes more
 * frequent.
 */
const anyKey = fc.constantFrom(
  ...". .. < > v ^ x x TIE TIE 1/1 1/2 1/4 1/4 1/8 1/8 1/16 1/32 1/4R 1/8R 1/16R".split(" "),
  ..."3(:2){1/4} 3(:2){1/8} 5:4{1/16} 2(:3){1/8} 7:8{1/32}".split(" "),
);
const anyBars = fc.constantFrom(
  { bars: ["4/4: 1/4B 1/4B 1/4B 1/4B", "1/1B"] },
  { bars: ["6/8: 1/4DB 1/4DB", "2/4: 1/4B 1/4B", "7/8 (2+2+3): 1/4B 1/4B 1/4DB"] },
  { bars: ["3/4: 1/2DB", "3/4: 1/2DB", "1/2DB", "1/2DB"], isTwoStaffSystem: true },
);

test("whatever is pressed, refused edits change nothing, bars stay full and can be stored, and ties whole", () => {
  fc.assert(
    fc.property(anyBars, fc.array(anyKey, { maxLength: 40 }), ({ bars, isTwoStaffSystem }, keys) => {
      // Each run needs its own staff, since the keys change it.
      const editor = new StaffEditor(staffOf(bars, isTwoStaffSystem));
      // The tuplet is part of the state, because the bars and the place alone would not show a
      // refused edit that changed only the cursor's tuplet.
      const stateOf = () => [...itemsOfBars(editor), placeOf(editor), editor.cursor.tuplet?.toString()];
      for (const key of keys) {
        const before = stateOf();
        // Undefined from a dot key counts as refused, just like false.
        if (!press(editor, key)) expect(stateOf()).toEqual(before);

        const { staff } = editor;
        for (const bar of staff.getBars()) {
          const place = new Cursor(bar.timeSignature);
          for (const item of bar.elements) place.moveForward(item);
          // Walking through all items must end with nothing remaining, so an edit has to fill the
          // time it frees and may not overrun the bar.
          expect(place.barRemainingFraction.isEqualTo(0, 1) && place.remainingFraction.isEqualTo(0, 1)).toBe(true);
          expect(Bar.fromJSON(JSON.stringify(bar)).equals(bar)).toBe(true);
        }
        for (const staffIndex of isTwoStaffSystem ? [0, 1] : [0]) {
          // Starts at 1 because each bar is compared with the one before it on the same staff: a
          // tie stands on both sides of the bar line or on neither.
          for (let i = 1; i < staff.getNumberOfBars(); i++) {
            const isTied = staff.getBar(staffIndex, i).isStartingWithATie();
            expect(staff.getBar(staffIndex, i - 1).isEndingWithATie()).toBe(isTied);
          }
        }
      }
    }),
    { numRuns: 300 },
  );
});
