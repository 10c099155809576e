import { expect, test } from "vitest";
import { createChance } from "../../core/utils/chance";
import { listRange } from "../../core/utils/listNumbers";
import type { Chord } from "../../music/pitch/Chord";
import type { Interval } from "../../music/pitch/Interval";
import type { Note } from "../../music/pitch/Note";
import type { Scale } from "../../music/pitch/Scale";
import { findUnlikeChance } from "../compareWithChanceForTests";
import { countWrongGuesses } from "../guessersForTests";
import { ZAVDrillType } from "../ZAVDrillType";
import { chordDegreeRecognition } from "./chords/chordDegreeRecognition";
import { chordRecognition } from "./chords/chordRecognition";
import { chordSpellingRecognition } from "./chords/chordSpellingRecognition";
import { getTestConfigs } from "./configsForTests";
import { intervalRecognition } from "./intervals/intervalRecognition";
import { intervalSpellingRecognition } from "./intervals/intervalSpellingRecognition";
import { scaleRecognition } from "./scales/scaleRecognition";
import { scaleSpellingRecognition } from "./scales/scaleSpellingRecognition";
import type { ZAVDrillConfigs } from "./ZAVDrillConfig";
import type { ZAVDrillRules } from "./ZAVDrillRules";
import type { ZAVDrillState } from "./ZAVDrillState";

const runsPerDrill = 12;
/** The editor proposes three stars for up to four. */
const wrongAnswersForThreeStars = 4;

/** What a question of any type may ask for. */
interface Asked {
  readonly interval?: Interval;
  readonly chord?: Chord;
  readonly inversion?: number;
  readonly scale?: Scale;
  readonly degree?: number;
  readonly root?: Note;
  readonly tonic?: Note;
}

interface HeardQuestion {
  readonly answer: string;
  readonly root: string;
}

/** Gives the questions of a run with their right answers. */
const player =
  <Type extends ZAVDrillType, State extends ZAVDrillState & { asked?: Asked }>(
    type: Type,
    rules: ZAVDrillRules<ZAVDrillConfigs[Type], State>,
  ) =>
  (properties: string, seed: number): HeardQuestion[] => {
    const config = getTestConfigs(type).custom(properties);
    const random = createChance(seed);
    const state = rules.createState(config);
    return Array.from({ length: config.totalNumberOfQuestions }, () => {
      while (rules.getInterlude?.(state, config, random));
      rules.drawQuestion(state, config, random);
      rules.countAnswer(state, config, true);
      state.stats.numberOfQuestions++;
      const { interval, chord, inversion, scale, degree, root, tonic } = state.asked!;
      const answer = [interval, degree ?? chord?.getType(), inversion, scale?.getType()].join(" ").trim();
      return { answer, root: String(root ?? tonic) };
    });
  };

const heardIntervals = player(ZAVDrillType.IntervalRecognition, intervalRecognition);
const readIntervals = player(ZAVDrillType.IntervalSpellingRecognition, intervalSpellingRecognition);
const heardChords = player(ZAVDrillType.ChordRecognition, chordRecognition);
const readChords = player(ZAVDrillType.ChordSpellingRecognition, chordSpellingRecognition);
const heardScales = player(ZAVDrillType.ScaleRecognition, scaleRecognition);
const readScales = player(ZAVDrillType.ScaleSpellingRecognition, scaleSpellingRecognition);
const degrees = player(ZAVDrillType.ChordDegreeRecognition, chordDegreeRecognition);

const thirds = "numbers=2,2|qualities=1,2";

test.each([
  { drill: "thirds", play: heardIntervals, properties: thirds, answers: 2 },
  { drill: "thirds on one root", play: heardIntervals, properties: `${thirds}|fixedRoot=1`, answers: 2 },
  { drill: "written thirds", play: readIntervals, properties: thirds, answers: 2 },
  { drill: "major or minor", play: heardChords, properties: "chords=0,1", answers: 2 },
  { drill: "major or minor on one root", play: heardChords, properties: "chords=0,1|fixedRoot=1", answers: 2 },
  {
    drill: "two positions of one chord",
    play: heardChords,
    properties: "chords=0|inversions=0|excludedInversions=2|fixedRoot=1",
    answers: 2,
  },
  { drill: "triads in all positions", play: heardChords, properties: "chords=0,1|inversions=0,1", answers: 6 },
  { drill: "written triads", play: readChords, properties: "chords=0,1", answers: 2 },
  { drill: "two scales on one tonic", play: heardScales, properties: "scales=0,1|fixedRoot=1", answers: 2 },
  { drill: "written scales", play: readScales, properties: "scales=0,1,2", answers: 3 },
  { drill: "tonic or dominant", play: degrees, properties: "degrees=0,4", answers: 2 },
  { drill: "tonic or dominant in one key", play: degrees, properties: "degrees=0,4|numberOfChords=48", answers: 2 },
  { drill: "three degrees", play: degrees, properties: "degrees=0,3,4|chordPositions=1", answers: 3 },
  { drill: "two degrees in all positions", play: degrees, properties: "degrees=0,4|withInversions=1", answers: 6 },
])("$drill: all $answers answers come, and nobody can guess them", ({ play, properties, answers }) => {
  for (let seed = 1; seed <= runsPerDrill; seed++) {
    const run = play(`${properties}|questions=32`, seed * 1000).map(({ answer }) => answer);
    expect(new Set(run).size).toBe(answers);
    expect(countWrongGuesses(run)).toBeGreaterThan(wrongAnswersForThreeStars);
  }
});

// `pool` holds the answers as often as they are to come: chords and degrees by their numbers, with their position.
const toTheFifth = {
  drill: "intervals up to the fifth",
  play: heardIntervals,
  chosen: "numbers=1,1,2,2,3,4|qualities=1,2,1,2,0,0",
  pool: "m2 M2 m3 M3 P4 P5",
};
const upToTheOctave = {
  drill: "intervals up to the octave",
  play: heardIntervals,
  chosen: "numbers=1,5,6,7|qualities=1,2,2,0",
  pool: "m2 M6 M7 P8",
};
const mostlyFifths = {
  drill: "mostly fifths",
  play: heardIntervals,
  chosen: "numbers=2,2,4|qualities=1,2,0|weights=1,1,4",
  pool: "m3 M3 P5 P5 P5 P5",
};
const triads = {
  drill: "triads in all positions",
  play: heardChords,
  chosen: "chords=0,1|inversions=0,1",
  pool: "0/0 0/1 0/2 1/0 1/1 1/2",
};
const scales = { drill: "scales", play: heardScales, chosen: "scales=0,1,2", pool: "0 1 2" };
const degreesOfAKey = { drill: "degrees of a key", play: degrees, chosen: "degrees=0,3,4", pool: "0/0 3/0 4/0" };

test.each([
  { ...toTheFifth, setting: "compound=1" },
  { ...toTheFifth, setting: "compound=1|fixedRoot=1" },
  { ...toTheFifth, setting: "compound=1|fixedRoot=1|direction=1" },
  { ...upToTheOctave, setting: "compound=1" },
  { ...upToTheOctave, setting: "compound=1|fixedRoot=1|mode=2" },
  { ...mostlyFifths, setting: "compound=1|fixedRoot=1|direction=2" },
  { ...triads, setting: "fixedRoot=0" },
  { ...triads, setting: "fixedRoot=1" },
  { ...scales, setting: "fixedRoot=1" },
  { ...degreesOfAKey, setting: "numberOfChords=4" },
])("$drill with $setting come as by chance, and on many roots", ({ play, chosen, pool, setting }) => {
  const seeds = listRange(1, 200).map((seed) => seed * 7919);
  const runs = seeds.map((seed) => play(`${chosen}|${setting}|questions=32`, seed));
  const answers = pool.split(" ").map((answer) => answer.replace("/", " "));
  const byChance = seeds.map((seed) => {
    const random = createChance(seed);
    return Array.from({ length: 32 }, () => answers[random(answers.length)]!);
  });
  const given = runs.map((run) => run.map(({ answer }) => answer));
  expect(findUnlikeChance(given, byChance)).toEqual([]);

  // Who hears the same root again and again learns the other notes instead of the answers.
  const roots = runs.flat().map(({ root }) => root);
  const mostOnOneRoot = Math.max(...[...new Set(roots)].map((root) => roots.filter((other) => other === root).length));
  expect(mostOnOneRoot / roots.length).toBeLessThan(0.2);
});
