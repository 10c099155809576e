/*
 * Draws 200 questions in a row from one state and checks where the white keys end and that
 * neighbours differ. Each question is kept as a text of tonic and scale type, so two questions are
 * the same when their texts are.
 */
import { expect, test } from "vitest";
import { ZAVDrillType } from "../../ZAVDrillType";
import { scaleSpellingRecognition } from "./scaleSpellingRecognition";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";

const { classic, custom } = getTestConfigs(ZAVDrillType.ScaleSpellingRecognition);

// The classic drill has 32 questions, a quarter of which is 8.
test.each([
  { config: classic(3, 4, 3), plainQuestions: 8 },
  // Without an end there is no first quarter.
  { config: custom("scales=0,1"), plainQuestions: 0 },
])("the first $plainQuestions questions stand on white keys, and none comes twice in a row", (drill) => {
  const { config, plainQuestions } = drill;
  const randomInt = createChance(6);
  const state = scaleSpellingRecognition.createState(config);
  const asked = Array.from({ length: 200 }, () => {
    expect(scaleSpellingRecognition.drawQuestion(state, config, randomInt)).toBe(true);
    state.stats.numberOfQuestions++;
    return `${state.asked!.tonic.getName()} ${state.asked!.scale.getType()}`;
  });
  // The space matters: in Bb the letter is followed by a sign, so it does not count as plain.
  const isPlain = (question: string) => /^[A-G] /.test(question);
  expect(asked.slice(0, plainQuestions).every(isPlain)).toBe(true);
  expect(asked.slice(plainQuestions, plainQuestions + 10).every(isPlain)).toBe(false);
  // The first question is compared with undefined and cannot match.
  expect(asked.some((question, place) => question === asked[place - 1])).toBe(false);
});
