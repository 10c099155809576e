/*
 * Checks the drill on writing chords: which notes are accepted, when the position is named and how
 * often root position is asked. The first two tests set up a chord on C by hand, while the last
 * one draws a long series and measures shares.
 */
import { expect, test } from "vitest";
import { Chord } from "../../../music/pitch/Chord";
import { ChordType } from "../../../music/pitch/ChordType";
import { readNote, readNotes } from "../../../music/pitch/notesForTests";
import { ZAVDrillType } from "../../ZAVDrillType";
import { chordSpelling, isPositionNamed } from "./chordSpelling";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";
import { writeChord } from "./writtenChord";

const { classic, custom } = getTestConfigs(ZAVDrillType.ChordSpelling);
const { Major, Minor, Augmented } = ChordType;

const write = (type: ChordType, inversion: number) =>
  writeChord({ chord: new Chord(type), inversion, root: readNote("C") })!;

// Order, number and spelling all count: the bass comes first, a doubled C is one note too many,
// and Fb is wrong although it sounds like E.
test.each([
  { written: "E G C", isRight: true },
  { written: "C E G", isRight: false },
  { written: "E G C C", isRight: false },
  { written: "E G", isRight: false },
  { written: "Fb G C", isRight: false },
])("C major in first inversion, written $written: $isRight", ({ written, isRight }) => {
  const config = classic(1, 5, 1);
  const state = { ...chordSpelling.createState(config), asked: write(Major, 1), answeredNotes: readNotes(written) };
  expect(chordSpelling.isWrittenRight!(state, config)).toBe(isRight);
});

test.each([
  { drill: "without positions", config: classic(1, 3, 1), type: Major, inversion: 0, isNamed: false },
  { drill: "about positions", config: classic(1, 5, 1), type: Major, inversion: 0, isNamed: true },
  { drill: "with some positions", config: classic(2, 8, 3), type: Minor, inversion: 0, isNamed: false },
  { drill: "with some positions", config: classic(2, 8, 3), type: Minor, inversion: 1, isNamed: true },
  { drill: "with some positions", config: classic(2, 8, 3), type: Augmented, inversion: 0, isNamed: false },
])("in a drill $drill position $inversion is named: $isNamed", ({ config, type, inversion, isNamed }) => {
  expect(isPositionNamed(config, write(type, inversion))).toBe(isNamed);
});

// In the suite's own drill, root position is drawn in 1/3 of the cases and half of these are drawn
// anew: 1/6 stays, and 1/6 times 1/3 comes back, which makes 2/9. Custom drills have no second
// draw and keep 1/3.
test.each([
  { drill: "the suite's own drill", config: classic(1, 5, 1), share: 2 / 9 },
  { drill: "a custom drill", config: custom("chords=0|inversions=0"), share: 1 / 3 },
  { drill: "a custom drill without it", config: custom("chords=0|inversions=0|excludedInversions=0"), share: 0 },
])("$drill on one chord asks for root position in $share of its questions", ({ config, share }) => {
  const randomInt = createChance(1);
  const state = chordSpelling.createState(config);
  const inversions = Array.from({ length: 3000 }, () => {
    chordSpelling.drawQuestion(state, config, randomInt);
    return state.asked!.inversion;
  });
  // One decimal place allows a difference of less than 0.05, which is enough to tell 2/9 from 1/3.
  expect(inversions.filter((inversion) => inversion === 0).length / inversions.length).toBeCloseTo(share, 1);
  expect(new Set(inversions).size).toBe(share > 0 ? 3 : 2);
});
