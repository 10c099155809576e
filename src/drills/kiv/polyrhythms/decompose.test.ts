/*
 * Checks the decomposed first voice in two ways. A table compares the exact items for chosen
 * pairs, and a sweep compares onsets and durations for each pair from 2 to 11, those that count as
 * too complex included.
 */
import { expect, test } from "vitest";
import { Bar } from "../../../music/rhythm/Bar";
import { parseItems } from "../../../music/rhythm/rhythmNotation";
import { decompose } from "./decompose";
import { getPolyrhythmGrid } from "./PolyrhythmGrid";
import { createBar } from "./polyrhythmStaves";

test.each([
  [2, 2, "4 4"],
  [3, 2, "3:2/8 4 8 ~ 3:2/8 8 4"],
  [2, 3, "4 ~ 8 8 ~ 4"],
  [4, 3, "8. 16 ~ 8 8 ~ 16 8."],
  [6, 4, "3:2/8 4 8 ~ 3:2/8 8 4 3:2/8 4 8 ~ 3:2/8 8 4"],
  [3, 4, "4 ~ 3:2/8 8 4 ~ 3:2/8 4 8 ~ 4"],
  [5, 4, "5:4/16 4 16 ~ 5:4/16 8. 8 ~ 5:4/16 8 8. ~ 5:4/16 16 4"],
  [6, 5, "6:4/16 4 ~ 16 16 ~ 6:4/16 4 8 ~ 6:4/16 8. 8. ~ 6:4/16 8 4 ~ 6:4/16 16 16 ~ 4"],
])("%i against %i is written %s", (first, second, rhythm) => {
  expect(decompose(getPolyrhythmGrid(first, second))).toEqual(parseItems(rhythm));
});

test("every decomposition fills its bar and sounds like the even notes that it stands for", () => {
  const numbers = Array.from({ length: 10 }, (_, index) => index + 2);
  for (const first of numbers) {
    for (const second of numbers) {
      const bar = createBar(second, 60, decompose(getPolyrhythmGrid(first, second)));
      const struck = Bar.listNotes([bar]).filter(({ isStruck }) => isStruck);
      // At tempo 60 a beat lasts a second: 4 against 3 fills 3 seconds, so each of the four notes
      // must last 750 ms, ties included.
      const noteNanos = bar.getDuration() / first;
      // A precision of -2 accepts a difference below 50 nanoseconds, which leaves room for rounded
      // tuplet lengths.
      const evenNotes = Array.from({ length: first }, (_, index) => ({
        onsetNanos: expect.closeTo(index * noteNanos, -2),
        durationNanos: expect.closeTo(noteNanos, -2),
        isStruck: true,
      }));
      expect(struck, `${first}:${second}`).toEqual(evenNotes);
    }
  }
});
