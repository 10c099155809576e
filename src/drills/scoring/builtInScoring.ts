import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { getType } from "../classicNumbering";
import { getPointsPerAnswer, type PointsRule } from "./scoring";
import { getReadingTimeLimit } from "./getReadingTimeLimit";
import { ZAVDrillType } from "../ZAVDrillType";

// How the classic, easy and arcade drills of Zavelin and Yoskel are scored. Those of Kivrel bring their own configuration.

const common = { forcedTimeLimit: true, bonusPoints: 1, bonusPeriodMs: 1 };

/** Wrong answers that still earn the stars. */
type MaxWrongAnswers = Readonly<Record<number, number>>;

export function getClassicReadingScoring(number: number): PointsRule {
  const { pointsPerAnswer } = AppConfig[AppId.YOSK];
  const maxWrongAnswers: MaxWrongAnswers = { 4: 3, 3: 6, 2: 9 };
  const getMaxWrongAnswers = (stars: number) => maxWrongAnswers[stars] ?? 0;
  return { ...common, pointsPerAnswer, timeLimit: getReadingTimeLimit(number), getMaxWrongAnswers };
}

export function getClassicEarTrainingScoring(number: number, numberOfQuestions: number): PointsRule {
  const { defaultNumberOfQuestions } = AppConfig[AppId.ZAV];
  const timeLimit = getClassicEarTrainingTimeLimit(number);
  return getEarTrainingScoring(timeLimit, numberOfQuestions, defaultNumberOfQuestions, { 4: 2, 3: 4, 2: 8 });
}

export function getEasyScoring(numberOfQuestions: number): PointsRule {
  const { defaultNumberOfQuestionsEasy } = AppConfig[AppId.ZAV];
  return getEarTrainingScoring(8000, numberOfQuestions, defaultNumberOfQuestionsEasy, { 4: 3, 3: 6, 2: 12 });
}

/** Each question of an arcade drill has its own time, and the run has none. */
export function getArcadeScoring(app: AppId): PointsRule {
  const { pointsPerAnswer } = AppConfig[app];
  return { ...common, pointsPerAnswer, timeLimit: Infinity, getMaxWrongAnswers: () => 0 };
}

/** `maxWrongAnswers` are those of a drill of the usual length. */
function getEarTrainingScoring(
  timeLimit: number,
  numberOfQuestions: number,
  defaultNumberOfQuestions: number,
  maxWrongAnswers: MaxWrongAnswers,
): PointsRule {
  const { pointsPerAnswer } = AppConfig[AppId.ZAV];
  return {
    ...common,
    pointsPerAnswer: getPointsPerAnswer(numberOfQuestions, defaultNumberOfQuestions, pointsPerAnswer),
    timeLimit,
    getMaxWrongAnswers: (stars) =>
      Math.round(((maxWrongAnswers[stars] ?? 0) * numberOfQuestions) / defaultNumberOfQuestions),
  };
}

/** In ms, for the average response time. */
const timeLimits: Readonly<Record<ZAVDrillType, number>> = {
  [ZAVDrillType.IntervalSpelling]: 6000,
  [ZAVDrillType.IntervalRecognition]: 4000,
  [ZAVDrillType.IntervalSpellingRecognition]: 4000,
  [ZAVDrillType.ChordSpelling]: 10_000,
  [ZAVDrillType.ChordRecognition]: 4000,
  [ZAVDrillType.ChordSpellingRecognition]: 8000,
  [ZAVDrillType.ScaleSpelling]: 14_000,
  [ZAVDrillType.ScaleRecognition]: 4000,
  [ZAVDrillType.ScaleSpellingRecognition]: 10_000,
  [ZAVDrillType.MelodicDictation]: 24_000,
  [ZAVDrillType.ChordDegreeRecognition]: 4000,
};

/** Long known intervals, asked again for speed. */
const fastDrills = [285, 286];
/** From here on the melodies are longer. */
const firstLongDictation = 361;

function getClassicEarTrainingTimeLimit(number: number): number {
  if (fastDrills.includes(number)) return 3000;
  const type = getType(AppId.ZAV, number) as ZAVDrillType;
  if (type === ZAVDrillType.MelodicDictation && number >= firstLongDictation) return 40_000;
  return timeLimits[type];
}
