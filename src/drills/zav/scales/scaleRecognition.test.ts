/*
 * Runs the scaleRecognition rules over long rows of questions and checks that they vary, stay in
 * their octaves and open up to wider ones at the right count. The other tests look at the edges:
 * lists of scales that are too long or empty, another scale heard beside the question, and the
 * preview before a drill starts.
 */
import { expect, test } from "vitest";
import { readNote } from "../../../music/pitch/notesForTests";
import { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import { ZAVDrillType } from "../../ZAVDrillType";
import { Direction } from "../Direction";
import { compareScale, previewScale, scaleRecognition } from "./scaleRecognition";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";

const { classic, easy, arcade, custom } = getTestConfigs(ZAVDrillType.ScaleRecognition);
const { createState, drawQuestion, getQuestionPhrase, countAnswer } = scaleRecognition;

const threeScales = "scales=0,1,2";

// Where a row gives a number of tonics, the drill must stay on that many. The others leave it
// open.
test.each([
  { drill: "with few scales", config: easy(12, 1), octaves: [3] },
  { drill: "a classic one", config: classic(3, 4, 4), octaves: [2, 3, 4] },
  { drill: "an arcade one", config: arcade(13), octaves: [2, 3, 4] },
  { drill: "far down", config: custom(`${threeScales}|octave1=2|octave2=2|direction=2`), octaves: [2] },
  { drill: "a fixed tonic", config: custom(`${threeScales}|fixedRoot=1`), octaves: [3], tonics: 1 },
  { drill: "two scales on a fixed tonic", config: custom("scales=0,1|fixedRoot=1"), octaves: [3], tonics: 1 },
])("$drill always finds another question", ({ config, octaves, tonics: numberOfTonics }) => {
  const randomInt = createChance(7);
  const state = createState(config);
  const tonics = new Set<string>();
  const types = new Set<ScaleType>();
  let previous = "";
  for (let question = 0; question < 300; question++) {
    expect(drawQuestion(state, config, randomInt)).toBe(true);
    const { tonic, scale } = state.asked!;
    tonics.add(tonic.toString());
    types.add(scale.getType());
    expect(octaves).toContain(tonic.getOctave());
    const heard = getQuestionPhrase!(state, config)!.notes.join(" ");
    // Two scales on a fixed tonic may come twice running, as there is hardly anything else to ask.
    // In all other drills the same notes must not be heard again at once.
    if (config.scales.length > 2 || !config.fixedRoot) expect(heard).not.toBe(previous);
    previous = heard;
    // The rules only read this count, so the test has to raise it, or the octaves would never
    // widen.
    state.stats.numberOfQuestions++;
  }
  expect(types.size).toBe(config.scales.length);
  if (numberOfTonics) expect(tonics.size).toBe(numberOfTonics);
});

// The rows stand on both sides of the change: the arcade drill keeps to octave 3 after 19 answers
// and uses octaves 2 to 4 after 20.
test.each([
  { config: classic(3, 1, 5), answered: 18, octaves: [3] },
  { config: classic(3, 1, 5), answered: 19, octaves: [2, 3, 4] },
  { config: easy(12, 1), answered: 23, octaves: [3] },
  { config: arcade(11), answered: 19, octaves: [3] },
  { config: arcade(11), answered: 20, octaves: [2, 3, 4] },
])("after $answered answers scales begin in octaves $octaves", ({ config, answered, octaves }) => {
  const randomInt = createChance(3);
  const state = createState(config);
  state.stats.numberOfQuestions = answered;
  const drawn = Array.from({ length: 100 }, () => {
    drawQuestion(state, config, randomInt);
    return state.asked!.tonic.getOctave();
  });
  // All the octaves have to occur, and no others, so a hundred draws are made.
  expect([...new Set(drawn)].toSorted((a, b) => a - b)).toEqual(octaves);
});

test("the list of answers has room for the scales of any drill", () => {
  const types = Object.values(ScaleType).filter((type) => typeof type === "number");
  // The doubled 0 counts once, and after fourteen scales the rest are cut off.
  expect(custom(`scales=0,0,${types.join()}`).scales.map((scale) => scale.getType())).toEqual(types.slice(0, 14));
});

test("a drill without scales has no question", () => {
  // No scale type has this number, so the list stays empty and the draw finds nothing.
  const config = custom("scales=77");
  expect(drawQuestion(createState(config), config, createChance(1))).toBe(false);
});

// The other scale takes over tonic, direction and speed from the question, so that only the scale
// differs to the ear.
test.each([
  { direction: Direction.Up, heard: "A3 C4 D4 Eb4 E4 G4 A4", split: "asc" },
  { direction: Direction.Down, heard: "A4 G4 E4 Eb4 D4 C4 A3", split: "desc" },
] as const)("another scale beside a question with direction $direction", ({ direction, heard, split }) => {
  const config = custom("scales=0,6|direction=3|speed=300");
  const state = createState(config);
  state.asked = { scale: new Scale(ScaleType.Major), tonic: readNote("A3"), direction, speed: 300 };
  const { notes, speed } = compareScale(state, new Scale(ScaleType.Blues))!;
  // The note between D and E may be spelled either way here, as only its sound matters.
  expect([notes.join(" ").replace("D#", "Eb"), speed]).toEqual([heard, 300]);

  // The answer counts for the major scale that was asked, not for the blues scale heard beside it.
  // It is split by direction because this drill plays both ways.
  countAnswer(state, config, true);
  expect(state.items).toEqual({
    [ScaleType.Major]: expect.objectContaining({ right: 1, wrong: 0, [`${split}_right`]: 1, [`${split}_wrong`]: 0 }),
  });
});

test("before the start a scale is heard as the drill plays it", () => {
  const config = custom(`${threeScales}|octave1=4|octave2=4|direction=2`);
  const { notes } = previewScale(config, new Scale(ScaleType.Major), createChance(2));
  // Downwards a scale starts on the octave of its tonic, so a tonic in octave 4 is heard last.
  expect(notes[0]!.getOctave()).toBe(5);
  expect(notes.at(-1)!.getOctave()).toBe(4);
});
