import fc from "fast-check";
import { expect, test } from "vitest";
import { clamp } from "../../core/utils/numbers";
import { Cursor } from "./Cursor";
import { Fraction } from "./Fraction";
import { NoteValue } from "./NoteValue";
import { TimeSignature } from "./TimeSignature";
import { Tuplet } from "./Tuplet";

const { TS_4_4, TS_7_8_2_2_3 } = TimeSignature;

test("a move beyond the end of the bar stops there and keeps the rest", () => {
  const cursor = new Cursor(TS_4_4);
  cursor.moveForwardBy(new Fraction(5, 4));
  expect(cursor.toString()).toBe(
    "Cursor{timeSignature=4/4, barConsumedFraction=4/4, barRemainingFraction=0/1, numberOfBeats=4, completedBeats=4, " +
      "beat=4, beatConsumedFraction=0/1, beatRemainingFraction=0/1, tuplet=null, tupletConsumedFraction=0/1, " +
      "tupletRemainingFraction=0/1, remainingFraction=1/4}",
  );
});

test("notes in a tuplet take their real time, and the last one leads out of it", () => {
  const cursor = new Cursor(TS_7_8_2_2_3);
  cursor.moveForward(Tuplet.EIGHTH_3_2);
  cursor.moveForward(NoteValue.QUARTER);
  expect([cursor.barConsumedFraction, cursor.tupletConsumedFraction, cursor.tupletRemainingFraction].join(" ")).toBe(
    "1/6 1/4 1/8",
  );
  cursor.moveForward(NoteValue.EIGHTH);
  expect([cursor.tuplet, cursor.completedBeats, cursor.beat]).toEqual([undefined, 1, 2]);
});

test("wherever a cursor goes, what is behind and ahead of it make up the bar and the beat", () => {
  const step = fc.integer({ min: -8, max: 8 });
  fc.assert(
    fc.property(fc.array(step), (steps) => {
      const cursor = new Cursor(TS_7_8_2_2_3);
      let place = 0;
      for (const sixteenths of steps) {
        if (sixteenths < 0) cursor.moveBackwardBy(new Fraction(-sixteenths, 16));
        else cursor.moveForwardBy(new Fraction(sixteenths, 16));
        const target = place + sixteenths;
        place = clamp(target, 0, 14);
        const beatStart = [0, 4, 8, 14].findLast((start) => start <= place)!;
        expect({
          beyond: cursor.remainingFraction.getFloatValue() * 16,
          consumed: cursor.barConsumedFraction.getFloatValue() * 16,
          remaining: cursor.barRemainingFraction.getFloatValue() * 16,
          completedBeats: cursor.completedBeats,
          beatConsumed: cursor.beatConsumedFraction.getFloatValue() * 16,
          beatRemaining: cursor.beatRemainingFraction.getFloatValue() * 16,
        }).toEqual({
          beyond: Math.abs(target - place),
          consumed: place,
          remaining: 14 - place,
          completedBeats: [0, 4, 8, 14].indexOf(beatStart),
          beatConsumed: place - beatStart,
          beatRemaining: ([4, 8, 14].find((end) => end > place) ?? 14) - place,
        });
      }
    }),
  );
});
