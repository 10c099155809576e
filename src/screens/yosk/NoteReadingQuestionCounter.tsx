import { AppId } from "../../core/AppId";
import { DrillQuestionCounter, type QuestionCounterProps } from "../../frame/drill/DrillQuestionCounter";
import { useTexts } from "../../frame/useTexts";

/** "Note: 5/48 | Correct: 3/4 | Time: 1.2s", under its bars. */
export function NoteReadingQuestionCounter(props: QuestionCounterProps) {
  const { getString } = useTexts(AppId.YOSK);
  const note = getString("questions_count_note", "drill");
  const unit = getString("questions_count_time_unit", "drill");
  return (
    <DrillQuestionCounter
      {...props}
      describe={({ question, correct, time }) =>
        [
          `${note}: ${question}`,
          `${getString("questions_count_correct", "drill")}: ${correct}`,
          `${getString("questions_count_time", "drill")}: ${time}${unit}`,
        ].join(" | ")
      }
      describeArcade={({ question, wrong }) =>
        `${note}: ${question} | ${getString("questions_count_wrong", "drill")}: ${wrong}`
      }
    />
  );
}
