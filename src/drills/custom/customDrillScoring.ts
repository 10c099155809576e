import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { clamp, type Range } from "../../core/utils/numbers";
import type { DrillConfig } from "../rhythm/DrillConfig";
import { isADictationDrill } from "../rhythm/rhythmDrillTypes";
import { getRhythmScoring } from "../scoring/rhythmScoring";
import { getPointsPerAnswer, type PointsRule } from "../scoring/scoring";
import type { CustomDrill } from "./CustomDrill";
import { getDefaultTimeLimit } from "./customDrillDefaults";

// Custom drills also come from other users. Scoring values outside the ranges of the editor are brought into them here.

/** By stars, for a drill that names none. */
const usualMaxWrongAnswers: Readonly<Record<number, number>> = { 4: 2, 3: 4, 2: 8 };

/** The rule of a drill of Zavelin or Yoskel, also for what the drill leaves open. The editor shows the same values. */
export function getCustomDrillScoring(drill: CustomDrill, numberOfQuestions: number): PointsRule {
  const ranges = getRanges(drill);
  /** A negative value is one that the drill leaves open. */
  const read = (key: string, range: Range, otherwise: number) => {
    const value = drill.getProperty(key, -1);
    return value < 0 ? otherwise : bringInto(range, value);
  };
  const { min } = ranges.points;
  const max = getMostPointsPerAnswer(drill.app, numberOfQuestions);
  return {
    pointsPerAnswer: read("pointsPerAnswer", { min, max }, getUsualPointsPerAnswer(drill.app, numberOfQuestions)),
    timeLimit: read("timeLimit", ranges.timeLimitMs, getDefaultTimeLimit(drill)),
    forcedTimeLimit: drill.getProperty("forcedTimeLimit", 1) === 1,
    bonusPoints: read("bonusPointsPerMs", ranges.bonus, 1),
    bonusPeriodMs: 1,
    getMaxWrongAnswers: (stars) => {
      const usual = usualMaxWrongAnswers[stars];
      return usual === undefined ? 0 : read(`maxWrongAnswers_${stars}stars`, ranges.wrongAnswers, usual);
    },
  };
}

/** Of a run; 0 for one without an end. */
export function getCustomNumberOfQuestions(drill: CustomDrill): number {
  const questions = drill.getProperty("questions", 0);
  return questions > 0 ? bringInto(AppConfig[drill.app].customDrills.questions, questions) : 0;
}

/** The highest value that counts. A short drill that names none gives more than the editor's slider usually offers. */
export function getMostPointsPerAnswer(app: AppId, numberOfQuestions: number): number {
  return Math.max(AppConfig[app].customDrills.pointsPerAnswer.max, getUsualPointsPerAnswer(app, numberOfQuestions));
}

const getUsualPointsPerAnswer = (app: AppId, numberOfQuestions: number) =>
  getPointsPerAnswer(numberOfQuestions, AppConfig[app].defaultNumberOfQuestions, AppConfig[AppId.ZAV].pointsPerAnswer);

export function getCustomRhythmScoring(drill: CustomDrill, config: DrillConfig): PointsRule {
  const ranges = getRanges(drill);
  const rule = getRhythmScoring(drill.type as KIVDrillType, config);
  return {
    ...rule,
    pointsPerAnswer: bringInto(ranges.points, rule.pointsPerAnswer),
    timeLimit: bringInto(ranges.timeLimitMs, rule.timeLimit),
    bonusPoints: bringInto(ranges.bonus, rule.bonusPoints),
    getMaxWrongAnswers: (stars) => bringInto(ranges.wrongAnswers, rule.getMaxWrongAnswers(stars)),
  };
}

const bringInto = ({ min, max }: Range, value: number) => clamp(Math.round(value), min, max);

function getRanges(drill: CustomDrill): Record<"points" | "bonus" | "wrongAnswers" | "timeLimitMs", Range> {
  const { pointsPerAnswer, bonusPoints, questions } = AppConfig[drill.app].customDrills;
  return {
    points: pointsPerAnswer,
    bonus: bonusPoints,
    wrongAnswers: { min: 0, max: questions.max },
    timeLimitMs: getTimeLimitRangeMs(drill),
  };
}

function getTimeLimitRangeMs({ app, type }: CustomDrill): Range {
  if (app !== AppId.KIV) return AppConfig[app].customDrills.timeLimit;
  // Kivrel gives the time for a dictation in seconds, and has another range for the precision of taps.
  const { timeLimit, precision } = AppConfig[app].customDrills;
  return isADictationDrill(type as KIVDrillType) ? { min: timeLimit.min * 1000, max: timeLimit.max * 1000 } : precision;
}
