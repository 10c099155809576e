/*
 * Checks where a rhythm element may go by writing short bars in text notation and asking
 * `canPlace` about the position behind them. One helper turns the text into a bar, a cursor and
 * the bar before. A table then runs each case under the simple and the advanced rules, and a last
 * test covers the switch for short rests.
 */
import { expect, test } from "vitest";
import { Bar } from "../../../music/rhythm/Bar";
import { Cursor } from "../../../music/rhythm/Cursor";
import { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { parseBars, parseItems, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { RhythmRules } from "../RhythmRules";
import { canPlace } from "./canPlace";

function isPlaced(
  meter: string,
  written: string,
  element: string,
  rules: RhythmRules,
  allowRestsAtTheEndOfBeats = true,
) {
  const timeSignature = parseTimeSignature(meter);
  const bars = written ? parseBars(written, timeSignature) : [];
  // Judged by the text alone: after "1" the whole note stays in `bars`, to be popped below as the
  // previous bar, and the element meets an empty bar.
  const isBarFull = written.endsWith("1") || written.endsWith("1r");
  const bar = (isBarFull ? undefined : bars.pop()) ?? new Bar(timeSignature);
  const cursor = new Cursor(timeSignature);
  // Tuplets are passed on as well as notes, since `canPlace` asks the cursor whether one is still
  // open.
  for (const item of bar.elements) cursor.moveForward(item);
  const place = { bar, cursor, previousBar: bars.pop() };
  return canPlace(new RhythmElement(...parseItems(element)), place, { rules, allowRestsAtTheEndOfBeats });
}

// In 4/4 a quarter after an eighth runs from 1/8 to 3/8, the middle of one beat to the middle of
// the next, which only the advanced rules accept. After "2. 8" just 1/8 is left: three sixteenths
// of a 6:4 would fit, but the whole tuplet needs 1/4.
test.each([
  // Meter, what is written (a whole note or rest is the bar before), the element, and the rules that place it.
  ["4/4", "4", "2", "both"],
  ["4/4", "4", "2r", "none"],
  ["3/4", "4", "2r", "both"],
  ["4/4", "2.", "2", "none"],
  ["4/4", "", "4.", "both"],
  ["4/4", "8", "4.", "both"],
  ["4/4", "8", "4.r", "advanced"],
  ["4/4", "8", "4", "advanced"],
  ["4/4", "16", "4", "advanced"],
  ["4/4", "4. 16", "4", "none"],
  ["4/4", "16", "4..", "both"],
  ["4/4", "8", "16 16", "both"],
  ["4/4", "16", "16 16", "none"],
  ["4/4", "8", "8 8", "advanced"],
  ["6/8", "16", "4", "advanced"],
  ["6/8", "8", "4", "both"],
  ["6/8", "4", "4", "none"],
  ["7/8 (2+2+3)", "", "4.", "advanced"],
  // Tuplets
  ["4/4", "4", "3:2/4", "both"],
  ["4/4", "2.", "3:2/4", "none"],
  ["4/4", "8", "3:2/8", "advanced"],
  ["4/4", "8", "3:2/16", "both"],
  ["4/4", "16", "3:2/16", "none"],
  ["4/4", "3:2/4 4", "3:2/8", "none"],
  ["4/4", "3:2/8 8", "4", "both"],
  ["4/4", "3:2/8 8", "4r", "none"],
  ["4/4", "3:2/8 8 8", "4", "none"],
  ["4/4", "3:2/8", "4.", "none"],
  ["4/4", "3:2/8", "8 8", "none"],
  ["4/4", "3:2/8", "16", "advanced"],
  // Others may fill the rest of a tuplet, for which there has to be room.
  ["4/4", "2.", "6:4/16 16 16 16", "both"],
  ["4/4", "2. 8", "6:4/16 16 16 16", "none"],
  // Rests
  ["4/4", "4r", "8r", "both"],
  ["4/4", "4r", "4r", "none"],
  ["4/4", "8r", "8r", "none"],
  // Ties
  ["4/4", "4 ~", "8r", "none"],
  ["4/4", "4 ~ 3:2/8", "8r", "none"],
  ["4/4", "4 ~", "~ 4", "none"],
  ["4/4", "4r", "~ 4", "none"],
  ["4/4", "2.", "4 ~", "none"],
  ["4/4", "", "~ 4", "none"],
  ["4/4", "1r", "~ 4", "none"],
  ["4/4", "1", "~ 4", "both"],
])("in %s after '%s', '%s' is placed by these rules: %s", (meter, written, element, rules) => {
  // "advanced" means refused by the simple rules and accepted by the advanced ones. A misspelt
  // word would be read the same way.
  expect(isPlaced(meter, written, element, RhythmRules.Simple)).toBe(rules === "both");
  expect(isPlaced(meter, written, element, RhythmRules.Advanced)).toBe(rules !== "none");
});

test("a drill can forbid short rests at the end of a beat", () => {
  const isAllowed = (written: string, element: string) => isPlaced("4/4", written, element, RhythmRules.Simple, false);
  // The first rest fills 1/8 to 2/8 and so ends a beat it is shorter than. The second stops in
  // mid-beat, and the third lasts the whole beat.
  expect([isAllowed("8", "8r"), isAllowed("4", "8r"), isAllowed("4", "4r")]).toEqual([false, true, true]);
});
