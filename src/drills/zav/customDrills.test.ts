import { expect, test } from "vitest";
import { createChance } from "../../core/utils/chanceForTests";
import type { Chord } from "../../music/pitch/Chord";
import type { Interval } from "../../music/pitch/Interval";
import type { Scale } from "../../music/pitch/Scale";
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
}

/** Gives the right answers of a run. */
const player =
  <Type extends ZAVDrillType, State extends ZAVDrillState & { asked?: Asked }>(
    type: Type,
    rules: ZAVDrillRules<ZAVDrillConfigs[Type], State>,
  ) =>
  (properties: string, seed: number): string[] => {
    const config = getTestConfigs(type).custom(properties);
    const random = createChance(seed);
    const state = rules.createState(config);
    return Array.from({ length: config.totalNumberOfQuestions }, () => {
      while (rules.getInterlude?.(state, config, random));
      rules.drawQuestion(state, config, random);
      rules.countAnswer(state, config, true);
      state.stats.numberOfQuestions++;
      const { interval, chord, inversion, scale, degree } = state.asked!;
      return [interval, degree ?? chord?.getType(), inversion, scale?.getType()].join(" ");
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
    const run = play(`${properties}|questions=32`, seed * 1000);
    expect(new Set(run).size).toBe(answers);
    expect(countWrongGuesses(run)).toBeGreaterThan(wrongAnswersForThreeStars);
  }
});
