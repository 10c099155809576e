/*
 * Plays whole editing sessions on a list of fixed rhythm questions and checks which bars, meters
 * and equations end up in it. A list is made for a drill with certain meters, presses are typed
 * into an edit, and finishing the edit either puts the question into the list or gives a warning.
 * The meters passed to `listIn` are the drill's own, while those passed to `add` answer the meter
 * dialog, so a drill with a single meter needs no answers. Expected bars are written in the same
 * short notation as the presses.
 */
import { expect, test } from "vitest";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { type AskForMeter, getEquation, shouldAskForAMixedMeter } from "../../../music/rhythm/meterChanges";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { parseBars, parseItems, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { FixedQuestionEdit } from "./FixedQuestionEdit";
import { FixedQuestions } from "./FixedQuestions";
import { drillIn, write } from "./rhythmEditorForTests";

const { RhythmReading, RhythmDictations, TwoVoiceRhythmReading } = KIVDrillType;

/** Answers with these meters in turn, and with equal beats wherever a link is asked for. Then it dismisses the dialog. */
function choose(...meters: string[]): AskForMeter {
  return (previous, onChosen) => {
    // Dismissing means that `onChosen` is not called. The answers are used up by `shift`, so they
    // are shared by all bars of one edit.
    if (meters.length === 0) return;
    const meter = parseTimeSignature(meters.shift()!);
    const isLinked = shouldAskForAMixedMeter(previous, meter);
    onChosen(meter, isLinked ? getEquation(MixedMetersType.EqualBeats, previous!.timeSignature, meter) : undefined);
  };
}

/**
 * Returns the key of the warning that `finish` gives. The result is undefined both when the
 * question is accepted and when the dialog is dismissed before the edit begins, so tests look at
 * the list as well.
 */
function add(list: FixedQuestions, presses: string, ...meters: string[]): string | undefined {
  let warning: string | undefined;
  FixedQuestionEdit.begin(list, choose(...meters), (edit) => {
    write(edit.input, presses);
    warning = edit.finish()?.key;
  });
  return warning;
}

const listIn = (type: KIVDrillType, ...meters: string[]) => new FixedQuestions(drillIn(type, ...meters));
/**
 * Flattens the questions into bars, which drops the borders between questions. With two voices,
 * the bars of both voices alternate.
 */
const itemsOf = (list: FixedQuestions) => list.questions.flat().map((bar) => bar.elements);
/**
 * One text per bar, grouped by question: "6/8 1/4=1/4D" with an equation, plain "2/4" without one.
 */
const metersOf = (list: FixedQuestions) =>
  list.questions.map((bars) => bars.map((bar) => [bar.timeSignature, bar.mixedMeterHelper ?? []].flat().join(" ")));

test.each([
  { what: "goes on in a new bar", type: RhythmReading, presses: "2 4 4", bars: "2 | 4 4" },
  { what: "loses an empty last bar", type: RhythmReading, presses: "2 4 <", bars: "2" },
  { what: "ends with its fifth bar", type: RhythmReading, presses: "2 2 2 2 2 4", bars: "2 | 2 | 2 | 2 | 2" },
  { what: "grows in both voices", type: TwoVoiceRhythmReading, presses: "2 2 ^ v 4 4 2r", bars: "2 | 4 4 | 2 | 2r" },
])("a question $what", ({ type, presses, bars }) => {
  const list = listIn(type, "2/4");
  expect(add(list, presses)).toBeUndefined();
  expect(itemsOf(list)).toEqual(bars.split("|").map(parseItems));
});

test.each([
  { what: "nothing", type: RhythmReading, presses: "", key: "custom_drill_incomplete_bar" },
  { what: "half a bar", type: RhythmReading, presses: "2 4", key: "custom_drill_incomplete_bar" },
  { what: "one voice of two", type: TwoVoiceRhythmReading, presses: "2", key: "custom_drill_incomplete_bar" },
  { what: "rests", type: RhythmReading, presses: "2r", key: "custom_drill_only_rests" },
  { what: "a note that is never struck", type: RhythmReading, presses: "~ 2", key: "custom_drill_only_rests" },
])("$what is no question", ({ type, presses, key }) => {
  const list = listIn(type, "2/4");
  expect(add(list, presses)).toBe(key);
  expect(list.questions).toEqual([]);
});

test.each([
  { type: RhythmReading, first: "6/8 1/4=1/4D" },
  { type: RhythmDictations, first: "6/8" },
])("bars are linked inside a question, and in a reading also to the question before: $first", ({ type, first }) => {
  const list = listIn(type, "2/4", "6/8");
  add(list, "2", "2/4");
  // 2. fills the 6/8 bar, so the dialog comes up again for the second bar and takes 2/4 as its
  // answer.
  add(list, "2. 2", "6/8", "2/4");
  expect(metersOf(list)).toEqual([["2/4"], [first, "2/4 1/4D=1/4"]]);
});

test("a dismissed dialog begins no question and adds no bar", () => {
  const list = listIn(RhythmReading, "2/4", "6/8");
  add(list, "2");
  // The only answer goes to the first bar, which the 2 fills. The dialog for a second bar is
  // dismissed, so the 4 has no bar to go to.
  add(list, "2 4", "2/4");
  expect(itemsOf(list)).toEqual([parseItems("2")]);
});

test("a question that gets another meter is linked to the one before it, and is changed only when it is finished", () => {
  const list = listIn(RhythmReading, "2/4", "6/8", "2/2");
  add(list, "2", "2/4");
  add(list, "1", "2/2");
  const question = list.questions[1]!;
  const edit = FixedQuestionEdit.of(question, list, choose("6/8"));
  write(edit.input, "> < < 2.");
  // The edit already holds the 6/8 bar here, but the list still shows the old question until
  // `finish`.
  expect(metersOf(list)[1]).toEqual(["2/2 1/4=1/2"]);
  edit.finish();
  expect(metersOf(list)).toEqual([["2/4"], ["6/8 1/4=1/4D"]]);
});

test("a question in a meter that the drill has given up goes on in the drill's meter", () => {
  const drill = drillIn(RhythmDictations, "2/4");
  // Added straight to the drill's configuration, since the list would offer only 2/4.
  drill.getDrillConfig().addQuestion(...parseBars("2.", parseTimeSignature("3/4")));
  const list = new FixedQuestions(drill);
  const edit = FixedQuestionEdit.of(list.questions[0]!, list, choose());
  write(edit.input, "> 2");
  edit.finish();
  expect(list.questions[0]!.map(String)).toEqual(["[3/4, 60, [1/2D]]", "[2/4, 60, [1/2]]"]);
});

test("an equation follows the meter that comes to stand before it, in both voices", () => {
  const list = listIn(TwoVoiceRhythmReading, "2/4", "2/2", "6/8");
  add(list, "1 ^ v 1", "2/2");
  add(list, "2 ^ v 2", "2/4");
  add(list, "2. ^ v 2.", "6/8");
  list.move(1, 0);
  // The 6/8 question now follows 2/2 instead of 2/4, so its equation starts from a half note. The
  // 2/4 question has come first and has no equation.
  expect(metersOf(list).flat()).toEqual(["2/4", "2/4", "2/2", "2/2", "6/8 1/2=1/4D", "6/8 1/2=1/4D"]);
  list.remove(list.questions[1]!);
  expect(metersOf(list)[1]).toEqual(["6/8 1/4=1/4D", "6/8 1/4=1/4D"]);
});

test("a drill holds 32 questions", () => {
  const list = listIn(RhythmReading, "2/4");
  // `checkRoom` gives a result only once the list is full, which ends the loop.
  while (!list.checkRoom()) add(list, "2");
  expect(list.questions).toHaveLength(32);
});

test("a card keeps its staff until its own question changes", () => {
  const list = new FixedQuestions(drillIn(RhythmDictations, "2/4"));
  const meter = parseTimeSignature("2/4");
  for (const rhythm of ["4 4", "2"]) list.put(parseBars(rhythm, meter));
  const before = list.questions.map((question) => list.getStaff(question));
  // With a second argument, `put` replaces that question instead of adding one.
  list.put(parseBars("8 8 4", meter), list.questions[1]);
  // `toBe` compares identity: the untouched question must return the very same staff object, not
  // an equal one.
  expect(list.getStaff(list.questions[0]!)).toBe(before[0]);
  expect(list.getStaff(list.questions[1]!).getMaxNumberOfNoteValuesPerStaff()).toBe(3);
});
