import type { Ref } from "react";
import { DrillMode, isCustomDrillMode } from "../../core/DrillMode";
import type { DrillStats } from "../../core/stores/DrillStats";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { DrillProps } from "../../drills/DrillProps";
import { DrillCompletionZone, warning } from "./DrillCompletionZone";
import { localizedRoundToPlaces } from "../../core/texts/formatNumbers";

/** The limits by which a run is counted and measured. */
export interface QuestionLimits {
  /** 0 in a run without end. */
  readonly totalNumberOfQuestions: number;
  readonly isInfinite: boolean;
  readonly maxWrongAnswers: number;
  /** In ms, for the average; 0 when there is none. */
  readonly timeLimit: number;
}

export interface QuestionCounterProps {
  drillProps: DrillProps;
  stats: DrillStats;
  limits: QuestionLimits;
  inAQuestion: boolean;
  completionBar1Color: string;
  completionBar1Ref?: Ref<HTMLDivElement>;
  theme: ThemeMode;
}

/** How an app puts the figures into words. They come with markup: "5/48". */
interface Wording {
  describe: (figures: { question: string; correct: string; time: string }) => string;
  describeArcade: (figures: { question: string; wrong: string }) => string;
}

/** Shows how far a drill of timed answers has come. Figures that endanger its stars are marked. */
export function DrillQuestionCounter(props: QuestionCounterProps & Wording) {
  const { drillProps, stats, limits, inAQuestion, theme } = props;
  const { numberOfQuestions: answered, numberOfCorrectQuestions: correct, averageResponseTime } = stats;
  const { totalNumberOfQuestions: total, isInfinite, maxWrongAnswers, timeLimit } = limits;
  const current = inAQuestion ? answered + 1 : answered;
  const wrong = answered - correct;
  const question = `${current}/${isInfinite ? "*" : total}`;
  const isArcade = drillProps.type === DrillMode.Arcade;

  const text = isArcade
    ? props.describeArcade({ question, wrong: warning(`${wrong}/${maxWrongAnswers}`) })
    : props.describe({
        question,
        correct: warning(`${correct}/${answered}`, wrong > maxWrongAnswers && hasMaxWrongAnswers(drillProps)),
        time: warning(
          localizedRoundToPlaces(averageResponseTime / 1000, 1),
          !isInfinite && timeLimit > 0 && averageResponseTime > timeLimit,
        ),
      });

  // A drill without end has no share that is done: its lower bar is full from the first question on.
  const played = isInfinite ? Math.min(1, isArcade ? current : answered) : current / total;
  const right = isInfinite ? correct / Math.max(1, answered) : correct / total;
  return (
    <DrillCompletionZone
      completionBar0Percentage={played}
      completionBar1Percentage={isArcade ? played : right}
      completionBar1Color={props.completionBar1Color}
      animateBar1={!isArcade}
      completionBar1Ref={props.completionBar1Ref}
      text={text}
      theme={theme}
    />
  );
}

function hasMaxWrongAnswers(drillProps: DrillProps): boolean {
  return drillProps.type === DrillMode.CustomProgramDrill
    ? drillProps.customProgram.isProgressionEnabled()
    : !isCustomDrillMode(drillProps.type);
}
