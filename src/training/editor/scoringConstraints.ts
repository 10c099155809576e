import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { clamp } from "../../core/utils/numbers";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import {
  getCustomDrillScoring,
  getCustomNumberOfQuestions,
  getMostPointsPerAnswer,
} from "../../drills/custom/customDrillScoring";
import { isPrecisionMode, pointKeys, starLimitKeys, type ScoringOptions } from "./scoringOptions";

interface OptionRange {
  readonly min: number;
  readonly max: number;
  readonly step: number;
}

// The most that a run can earn by being quick, and in a rhythm drill by being right.
const maxBonusPoints = { [AppId.ZAV]: 69_999, [AppId.KIV]: 39_999, [AppId.YOSK]: 39_999 };
const maxRhythmPoints = 60_000;

const range = (min: number, max: number): OptionRange => ({ min, max, step: 1 });

/** The ranges of the sliders. The star limits leave each other room below the number of questions. */
export function getScoringRanges(drill: CustomDrill, questions: number) {
  const offered = AppConfig[drill.app].customDrills;
  const { pointsPerAnswer } = offered;
  return {
    questions: offered.questions,
    maxWrongAnswers_4stars: range(1, questions - 3),
    maxWrongAnswers_3stars: range(2, questions - 2),
    maxWrongAnswers_2stars: range(3, questions - 1),
    pointsPerAnswer: { ...pointsPerAnswer, max: Math.max(pointsPerAnswer.max, getOwnPointsPerAnswer(drill)) },
    timeLimit: isPrecisionMode(drill) ? AppConfig[AppId.KIV].customDrills.precision : offered.timeLimit,
    bonusPointsPerMs: offered.bonusPoints,
  };
}

/** A short drill that names no points gives more of them than are usually offered. 0 for a drill without a score. */
function getOwnPointsPerAnswer(drill: CustomDrill): number {
  const questions = drill.app === AppId.KIV ? 0 : getCustomNumberOfQuestions(drill);
  return questions > 0 ? getCustomDrillScoring(drill, questions).pointsPerAnswer : 0;
}

type SliderKey = keyof ReturnType<typeof getScoringRanges>;

/** A drill that was copied from somebody else's program may name any number. It opens with those that it is played with. */
export function bringIntoRanges(options: ScoringOptions, drill: CustomDrill): ScoringOptions {
  const ranges = getScoringRanges(drill, options.questions);
  const within = (value: number, { min, max }: OptionRange) => clamp(Math.round(value), min, max);
  const fitted = { ...options, questions: options.questions && within(options.questions, ranges.questions) };
  for (const key of pointKeys) fitted[key] = options[key] === null ? null : within(options[key], ranges[key]);
  // Not against the number of questions: in a stored drill they follow it only when the user changes it.
  const wrongAnswers = range(0, ranges.questions.max);
  for (const key of starLimitKeys) fitted[key] = options[key] === null ? null : within(options[key], wrongAnswers);
  fitted.forcedTimeLimit &&= Number(options.forcedTimeLimit === 1);
  return fitted;
}

/** Makes the other options give way to the one that has just been changed. */
export function constrainScoringOptions(options: ScoringOptions, changed: PropertyKey, drill: CustomDrill): void {
  const { questions } = options;
  /** Lowers `usually`, unless the user has just set it: then `otherwise` gives way. */
  const capProduct = (usually: SliderKey, otherwise: SliderKey, cap: number) => {
    const [key, factorKey] = changed === usually ? [otherwise, usually] : [usually, otherwise];
    const { min, step } = getScoringRanges(drill, questions)[key];
    const factor = options[factorKey];
    let value = options[key];
    if (!value || !factor || value * factor <= cap) return;
    value -= step * Math.ceil((value - cap / factor) / step);
    options[key] = Math.max(min, value);
  };
  capProduct("bonusPointsPerMs", "timeLimit", maxBonusPoints[drill.app]);
  if (drill.app === AppId.KIV) capProduct("pointsPerAnswer", "questions", maxRhythmPoints);

  // What a short drill gives is more than a longer one can.
  if (options.questions > 0 && options.pointsPerAnswer)
    options.pointsPerAnswer = Math.min(options.pointsPerAnswer, getMostPointsPerAnswer(drill.app, options.questions));

  if (changed === "questions" || options.questions !== questions) fitStarLimits(options, drill);
  orderStarLimits(options, changed);
}

/** Keeps each limit below the number of questions, or somebody who has nothing right would earn stars. */
export function fitStarLimits(options: ScoringOptions, drill: CustomDrill): void {
  const ranges = getScoringRanges(drill, options.questions);
  for (const key of starLimitKeys) {
    const limit = options[key];
    if (limit !== null) options[key] = Math.max(ranges[key].min, Math.min(limit, ranges[key].max));
  }
}

/** Each star less allows at least one wrong answer more. */
function orderStarLimits(options: ScoringOptions, changed: PropertyKey): void {
  const place = starLimitKeys.findIndex((key) => key === changed);
  if (place < 0) return;
  const limits = starLimitKeys.map((key) => options[key] ?? 0);
  for (let next = place + 1; next < limits.length; next++)
    limits[next] = Math.max(limits[next]!, limits[next - 1]! + 1);
  for (let next = place - 1; next >= 0; next--) limits[next] = Math.min(limits[next]!, limits[next + 1]! - 1);
  for (const [index, key] of starLimitKeys.entries()) options[key] = limits[index]!;
}
