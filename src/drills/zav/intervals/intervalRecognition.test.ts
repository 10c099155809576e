import { describe, expect, test } from "vitest";
import { Interval } from "../../../music/pitch/Interval";
import { Note } from "../../../music/pitch/Note";
import { readNotes } from "../../../music/pitch/notesForTests";
import { ZAVDrillType } from "../../ZAVDrillType";
import { Direction } from "../Direction";
import { compareInterval, intervalRecognition, isSameSound, previewInterval } from "./intervalRecognition";
import type { Phrase } from "../Phrase";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";

const { classic, arcade, custom } = getTestConfigs(ZAVDrillType.IntervalRecognition);

const describePhrase = ({ notes, speed }: Phrase) => `${notes.join(" ")} at ${speed}`;

const fifthsAndMore = "numbers=4,7,8|qualities=0,0,2";

test.each([
  { drill: "the first classic one", config: classic(1, 1, 3), octaves: [2, 5] },
  { drill: "a classic one with both notes together", config: classic(1, 1, 4), octaves: [2, 5] },
  { drill: "an arcade one", config: arcade(3), octaves: [2, 5] },
  { drill: "a free root", config: custom(fifthsAndMore), octaves: [3, 4] },
  { drill: "wide intervals", config: custom(`${fifthsAndMore}|octave1=2|octave2=6`), octaves: [2, 6] },
  {
    drill: "added octaves",
    config: custom("numbers=2,4|qualities=1,0|compound=1|octave1=2|octave2=6"),
    octaves: [2, 6],
  },
  { drill: "a fixed root, up", config: custom(`${fifthsAndMore}|fixedRoot=1|direction=1`), octaves: [3, 4] },
  { drill: "a fixed root, down", config: custom(`${fifthsAndMore}|fixedRoot=1|direction=2`), octaves: [3, 4] },
  { drill: "a fixed root, any way", config: custom(`${fifthsAndMore}|fixedRoot=1`), octaves: [3, 4] },
  // Both notes together are built upwards whatever the direction says.
  {
    drill: "a fixed root, together",
    config: custom(`${fifthsAndMore}|fixedRoot=1|mode=2|direction=2`),
    octaves: [3, 4],
  },
  {
    drill: "a fixed root, by chance together",
    config: custom(`${fifthsAndMore}|fixedRoot=1|mode=3|direction=2`),
    octaves: [3, 4],
  },
  {
    drill: "a fixed root with nothing but ninths",
    config: custom("numbers=8,8|qualities=1,2|fixedRoot=1"),
    octaves: [3, 4],
  },
])("$drill always finds another question", ({ config, octaves: [lowest, highest] }) => {
  for (let seed = 1; seed <= 20; seed++) {
    const randomInt = createChance(seed);
    const state = intervalRecognition.createState(config);
    let previous = "";
    const roots = new Set<string>();
    for (let question = 0; question < 40; question++) {
      expect(intervalRecognition.drawQuestion(state, config, randomInt)).toBe(true);
      const { notes, interval, addedOctaves, root, direction } = state.asked!;
      const heard = notes.join(" ");
      roots.add(root.toString());

      const octaves = notes.map((note) => note.getSoundingOctave());
      expect(Math.min(...octaves)).toBeGreaterThanOrEqual(lowest!);
      expect(Math.max(...octaves)).toBeLessThanOrEqual(highest!);

      const [first, second] = notes.map((note) => note.getSoundingOctave() * 12 + note.getNumber());
      const semitones = interval.numberOfSemitones() + 12 * addedOctaves;
      expect(second! - first!).toBe(direction === Direction.Down ? -semitones : semitones);

      if (config.intervals.length > 2) expect(heard).not.toBe(previous);
      previous = heard;
      state.stats.numberOfQuestions++;
    }
    if (config.fixedRoot) expect(roots.size).toBe(1);
  }
});

test("beside a fixed root there is room for every interval", () => {
  const config = custom("numbers=2,3,5,6,8|qualities=1,0,2,1,2|fixedRoot=1|direction=3");
  for (let seed = 1; seed <= 20; seed++) {
    const randomInt = createChance(seed);
    const state = intervalRecognition.createState(config);
    const asked = Array.from({ length: 200 }, () => {
      intervalRecognition.drawQuestion(state, config, randomInt);
      return state.asked!.interval;
    });
    expect(new Set(asked).size).toBe(5);
  }
});

test.each([
  { drill: "within two octaves", properties: "octave1=3|octave2=4", share: 0.4 },
  { drill: "from one root upwards", properties: "fixedRoot=1|direction=1", share: 0.3 },
  { drill: "to both sides of one root, in three octaves", properties: "fixedRoot=1|octave1=2", share: 0.25 },
  { drill: "in two", properties: "fixedRoot=1", share: 0 },
])("$drill, compound intervals are $share of all, and no run is without them", ({ properties, share }) => {
  const config = custom(`numbers=1,2,4,6|qualities=2,2,0,2|compound=1|${properties}`);
  const randomInt = createChance(3);
  const compound = Array.from({ length: 40 }, () => {
    const state = intervalRecognition.createState(config);
    const asked = Array.from({ length: 40 }, () => {
      intervalRecognition.drawQuestion(state, config, randomInt);
      return state.asked!;
    });
    return asked.filter(({ addedOctaves }) => addedOctaves > 0).length / asked.length;
  });
  const average = compound.reduce((sum, part) => sum + part, 0) / compound.length;
  expect(Math.abs(average - share)).toBeLessThan(0.1);
  expect(Math.min(...compound) > 0).toBe(share > 0);
});

test("a drill without intervals has no question", () => {
  const config = custom("numbers=55|qualities=0");
  expect(intervalRecognition.drawQuestion(intervalRecognition.createState(config), config, createChance(1))).toBe(
    false,
  );
});

test.each([
  { answered: 8, config: classic(1, 1, 3), goesDown: false, isWide: false },
  { answered: 9, config: classic(1, 1, 3), goesDown: true, isWide: false },
  { answered: 25, config: classic(1, 1, 3), goesDown: true, isWide: true },
  { answered: 19, config: arcade(1), goesDown: false, isWide: false },
  { answered: 20, config: arcade(1), goesDown: true, isWide: false },
  { answered: 30, config: arcade(1), goesDown: true, isWide: true },
])("after $answered answers: down $goesDown, wide $isWide", ({ answered, config, goesDown, isWide }) => {
  const randomInt = createChance(5);
  const state = intervalRecognition.createState(config);
  state.stats.numberOfQuestions = answered;
  const asked = Array.from({ length: 200 }, () => {
    intervalRecognition.drawQuestion(state, config, randomInt);
    return state.asked!;
  });
  const octaves = asked.flatMap(({ notes }) => notes.map((note) => note.getSoundingOctave()));
  expect(asked.some(({ direction }) => direction === Direction.Down)).toBe(goesDown);
  expect([...new Set(octaves)].toSorted((a, b) => a - b)).toEqual(isWide ? [2, 3, 4, 5] : [3, 4]);
});

describe("after the answer", () => {
  const ask = (
    names: string,
    interval: string,
    { isHarmonic = false, direction = Direction.Up, addedOctaves = 0 } = {},
  ) => {
    const config = custom(`numbers=4,3,5|qualities=0,0,2|mode=${isHarmonic ? 2 : 1}`);
    const state = intervalRecognition.createState(config);
    const [first, second] = readNotes(names) as [Note, Note];
    state.asked = {
      notes: [first, second],
      interval: Interval.parse(interval),
      root: first,
      isHarmonic,
      direction: direction === Direction.Down ? Direction.Down : Direction.Up,
      speed: config.speed,
      addedOctaves,
    };
    state.question = { answered: true, correct: true, startTime: 0, responseTime: 1, isAnArcadeTimeout: false };
    const compare = (name: string) => {
      const phrase = compareInterval(state, config, Interval.parse(name));
      return typeof phrase === "object" ? describePhrase(phrase) : phrase;
    };
    return { state, config, compare };
  };

  test.each([
    { question: "C3 G3", interval: "P5", other: "M3", heard: "C3 E3 at 435" },
    { question: "G3 C3", interval: "P5", direction: Direction.Down, other: "M3", heard: "G3 Eb3 at 435" },
    { question: "C3 G5", interval: "P5", addedOctaves: 2, other: "M3", heard: "C3 E5 at 435" },
    {
      question: "G5 C3",
      interval: "P5",
      direction: Direction.Down,
      addedOctaves: 2,
      other: "M3",
      heard: "G5 Eb3 at 435",
    },
    // Three octaves higher the instrument ends.
    { question: "C3 G6", interval: "P5", addedOctaves: 3, other: "A7", heard: "C3 B#3 at 435" },
    { question: "D6 A6", interval: "P5", other: "M9", heard: "note_too_high" },
    { question: "D2 C2", interval: "M2", direction: Direction.Down, other: "P5", heard: "note_too_low" },
    // It would need three flats.
    { question: "Gb3 Db4", interval: "P5", other: "d2", heard: undefined },
  ])("$other beside $question", ({ question, interval, other, heard, ...manner }) => {
    expect(ask(question, interval, manner).compare(other)).toBe(heard);
  });

  test("a question heard together is heard again by turns together and note by note", () => {
    const { state, config } = ask("C3 G3", "P5", { isHarmonic: true });
    const replay = () => describePhrase(intervalRecognition.replayQuestion!(state, config)!);
    expect([replay(), replay(), replay()]).toEqual(["C3 G3 at 0", "C3 G3 at 435", "C3 G3 at 0"]);
  });

  test("asked for twice, a comparison is heard note by note", () => {
    const { compare } = ask("C3 G3", "P5", { isHarmonic: true });
    expect(["P4", "P4", "P4", "M6"].map(compare)).toEqual(["C3 F3 at 0", "C3 F3 at 435", "C3 F3 at 0", "C3 A3 at 0"]);
  });

  test.each([
    { number: 3, quality: 4, isRight: true },
    { number: 4, quality: 3, isRight: true },
    { number: 4, quality: 0, isRight: false },
    { number: 4, quality: 2, isRight: false },
  ])("halves $number and $quality for a diminished fifth", ({ number, quality, isRight }) => {
    expect(isSameSound(ask("C3 Gb3", "d5").state, { number, quality })).toBe(isRight);
  });
});

test("before the start an interval is heard as the drill plays it", () => {
  const phrases = (config: ReturnType<typeof arcade>) =>
    Array.from({ length: 20 }, (_, seed) => previewInterval(config, Interval.parse("P5"), createChance(seed + 1))!);
  // Also where the drill itself will press on.
  expect(phrases(arcade(1)).every(({ speed }) => speed === 435)).toBe(true);
  expect(phrases(arcade(2)).every(({ speed }) => speed === 0)).toBe(true);
});

test("answers are told apart where the drill leaves something to chance", () => {
  const config = custom("numbers=4,3|qualities=0,0|mode=3|direction=3");
  const state = intervalRecognition.createState(config);
  const root = new Note();
  const notes = [root, root] as const;
  const common = { interval: Interval.parse("P5"), root, notes, speed: 0, addedOctaves: 0 };
  state.asked = { ...common, isHarmonic: false, direction: Direction.Down };
  intervalRecognition.countAnswer(state, config, true);
  state.asked = { ...common, isHarmonic: true, direction: Direction.Up };
  intervalRecognition.countAnswer(state, config, false);
  expect(state.items).toEqual({
    P5: expect.objectContaining({
      sortOrder: 40,
      right: 1,
      wrong: 1,
      melodic_right: 1,
      melodic_wrong: 0,
      harmonic_right: 0,
      harmonic_wrong: 1,
      desc_right: 1,
      desc_wrong: 0,
    }),
  });
});
