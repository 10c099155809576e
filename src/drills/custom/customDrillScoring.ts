import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { getPointsPerAnswer, type PointsRule } from "../scoring/scoring";
import type { CustomDrill } from "./CustomDrill";
import { getDefaultTimeLimit } from "./customDrillDefaults";

/** Stands in a property for a value that the drill leaves open. */
const unset = -1;

/** How a custom drill of Zavelin or Yoskel is scored. */
export function getCustomDrillScoring(drill: CustomDrill, numberOfQuestions: number): PointsRule {
  const pointsPerAnswer = drill.getProperty("pointsPerAnswer", unset);
  const timeLimit = drill.getProperty("timeLimit", unset);
  const { defaultNumberOfQuestions } = AppConfig[drill.app];
  return {
    pointsPerAnswer:
      pointsPerAnswer === unset
        ? getPointsPerAnswer(numberOfQuestions, defaultNumberOfQuestions, AppConfig[AppId.ZAV].pointsPerAnswer)
        : pointsPerAnswer,
    timeLimit: timeLimit === unset ? getDefaultTimeLimit(drill) : timeLimit,
    forcedTimeLimit: drill.getProperty("forcedTimeLimit", 1) === 1,
    bonusPoints: drill.getProperty("bonusPointsPerMs", 1),
    bonusPeriodMs: 1,
    getMaxWrongAnswers: (stars) => getMaxWrongAnswers(drill, stars),
  };
}

function getMaxWrongAnswers(drill: CustomDrill, stars: number): number {
  switch (stars) {
    case 4:
      return drill.getProperty("maxWrongAnswers_4stars", 2);
    case 3:
      return drill.getProperty("maxWrongAnswers_3stars", 4);
    case 2:
      return drill.getProperty("maxWrongAnswers_2stars", 8);
    default:
      return 0;
  }
}
