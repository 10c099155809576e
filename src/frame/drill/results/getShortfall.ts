import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";

/** How much a run lacks of the stars that the user needs to go on; zeros when it lacks nothing or none are needed. */
export interface Shortfall {
  readonly questionsToRequiredStars: number;
  readonly millisecondsToRequiredStars: number;
}

export function getShortfall({ stats, scoring }: DrillResultsProps): Shortfall {
  const { requiredStars, forcedTimeLimit, timeLimit } = scoring;
  if (stats.stars >= requiredStars) return { questionsToRequiredStars: 0, millisecondsToRequiredStars: 0 };
  const wrong = stats.numberOfQuestions - stats.numberOfCorrectQuestions;
  return {
    questionsToRequiredStars: Math.max(0, wrong - scoring.getMaxWrongAnswers(requiredStars)),
    millisecondsToRequiredStars: forcedTimeLimit ? Math.max(0, stats.averageResponseTime - timeLimit) : 0,
  };
}
