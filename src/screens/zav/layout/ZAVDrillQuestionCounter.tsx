import { DrillQuestionCounter, type QuestionCounterProps } from "../../../frame/drill/DrillQuestionCounter";
import { useTexts } from "../../../frame/useTexts";

/** "Question: 5/32 | Correct: 3/4 | Time: 1.2s", under its bars. */
export function ZAVDrillQuestionCounter(props: QuestionCounterProps) {
  const { formatString } = useTexts();
  return (
    <DrillQuestionCounter
      {...props}
      describe={(figures) => formatString("questions_count", "drill", figures)}
      describeArcade={(figures) => formatString("questions_count_arcade", "drill", figures)}
    />
  );
}
