import { AppId } from "../../core/AppId";
import { DrillQuestionCounter, type QuestionCounterProps } from "../../frame/drill/DrillQuestionCounter";
import { useTexts } from "../../frame/useTexts";

/** "Note: 5/48 | Correct: 3/4 | Time: 1.2s", under its bars. */
export function NoteReadingQuestionCounter(props: QuestionCounterProps) {
  const { getString } = useTexts(AppId.YOSK);
  const list = (figures: Readonly<Record<string, string>>) =>
    Object.entries(figures)
      .map(([name, figure]) => `${getString(`questions_count_${name}`, "drill")}: ${figure}`)
      .join(" | ");
  const unit = getString("questions_count_time_unit", "drill");
  return (
    <DrillQuestionCounter
      {...props}
      describe={({ question, correct, time }) => list({ note: question, correct, time: time + unit })}
      describeArcade={({ question, wrong }) => list({ note: question, wrong })}
    />
  );
}
