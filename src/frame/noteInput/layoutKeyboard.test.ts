import { expect, test } from "vitest";
import { NoteName } from "../../music/pitch/NoteName";
import { fitKeyboard, layoutBlackKeys } from "./layoutKeyboard";

const { C, D, E, F, G, A, B } = NoteName;
const ledgerLines = { sevenKeyStartingNote: C, idealStartingNote: A, idealNumberOfKeys: 10 };
const firstNotes = { sevenKeyStartingNote: F, idealStartingNote: F, idealNumberOfKeys: 5 };
const highNotes = { sevenKeyStartingNote: A, idealStartingNote: A, idealNumberOfKeys: 9 };

test.each([
  { zone: 400, keys: 7, from: C },
  { zone: 700, keys: 8, from: C },
  { zone: 830, keys: 10, from: B },
  { zone: 610, smart: ledgerLines, keys: 7, from: C },
  { zone: 700, smart: ledgerLines, keys: 8, from: B },
  { zone: 900, smart: ledgerLines, keys: 12, from: G },
  { zone: 720, smart: firstNotes, keys: 9, from: E },
  { zone: 720, smart: highNotes, keys: 9, from: A },
])("$zone px have room for $keys keys from letter $from", ({ zone, smart, keys, from }) => {
  expect(fitKeyboard(zone, 500, smart)).toMatchObject({ numberOfKeys: keys, startingNote: from });
});

test("black keys stand in twos and threes, and the edge cuts those at the ends", () => {
  expect(layoutBlackKeys({ width: 702, height: 300, numberOfKeys: 7, startingNote: D })).toEqual([
    { letter: C, left: 0, width: 27 },
    { letter: D, left: 81, width: 58 },
    { letter: F, left: 261, width: 58 },
    { letter: G, left: 371, width: 58 },
    { letter: A, left: 481, width: 58 },
    { letter: C, left: 653, width: 47 },
  ]);
});
