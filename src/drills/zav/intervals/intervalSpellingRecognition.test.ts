import { expect, test } from "vitest";
import { Interval } from "../../../music/pitch/Interval";
import { readNote } from "../../../music/pitch/notesForTests";
import { ZAVDrillType } from "../../ZAVDrillType";
import { intervalSpellingRecognition, isWrittenInterval } from "./intervalSpellingRecognition";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";

const config = getTestConfigs(ZAVDrillType.IntervalSpellingRecognition).classic(2, 8, 2);

test.each([
  { answered: 8, mayBeDoublyAltered: false },
  { answered: 9, mayBeDoublyAltered: true },
])("after $answered answers double accidentals may come: $mayBeDoublyAltered", ({ answered, mayBeDoublyAltered }) => {
  const randomInt = createChance(1);
  const state = intervalSpellingRecognition.createState(config);
  state.stats.numberOfQuestions = answered;
  const questions = Array.from({ length: 1000 }, () => {
    intervalSpellingRecognition.drawQuestion(state, config, randomInt);
    return `${state.asked!.root.getName()} ${state.asked!.top.getName()}`;
  });
  expect(questions.some((notes) => /##|bb/.test(notes))).toBe(mayBeDoublyAltered);
  expect(questions.some((notes, place) => notes === questions[place - 1])).toBe(false);
});

test.each([
  { name: "M3", isRight: true },
  { name: "d4", isRight: false },
  { name: "m3", isRight: false },
])("C and E called $name: $isRight", ({ name, isRight }) => {
  const asked = { interval: Interval.parse("M3"), root: readNote("C"), top: readNote("E") };
  const answer = Interval.parse(name);
  const halves = { number: answer.getNumber(), quality: answer.getQuality() };
  expect(isWrittenInterval({ ...intervalSpellingRecognition.createState(config), asked }, halves)).toBe(isRight);
});
