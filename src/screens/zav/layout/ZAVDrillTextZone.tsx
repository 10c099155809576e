import { memo } from "react";
import { RichText } from "../../../frame/RichText";
import "./ZAVDrillTextZone.css";

interface ZAVDrillTextZoneProps {
  /** Both with markup. */
  question: string;
  answer: string;
  /** Whether screen readers say a text as soon as it changes. */
  isQuestionSpoken: boolean;
  isAnswerSpoken: boolean;
  /** How the question was answered, once it is. */
  isCorrect?: boolean;
  /** In ms. The texts wait for the answer wheel to be drawn. */
  questionAppearanceDelay: number;
  answerAppearanceDelay: number;
}

export const ZAVDrillTextZone = memo(function ZAVDrillTextZone(props: ZAVDrillTextZoneProps) {
  const { question, answer, isQuestionSpoken, isAnswerSpoken, isCorrect } = props;
  const { questionAppearanceDelay, answerAppearanceDelay } = props;
  const judgement = isCorrect === undefined ? "" : `ZAVDrillTextZone__Answer--${isCorrect ? "right" : "wrong"}`;
  return (
    <div className="ZAVDrillTextZone">
      <div
        className="ZAVDrillTextZone__Question"
        style={{ animationDelay: `${questionAppearanceDelay}ms` }}
        role={isQuestionSpoken ? "status" : undefined}
      >
        <RichText markup={question} />
      </div>
      <div
        className={`ZAVDrillTextZone__Answer ${judgement}`}
        style={{ animationDelay: `${answerAppearanceDelay}ms` }}
        role={isAnswerSpoken ? "status" : undefined}
      >
        <RichText markup={answer} />
      </div>
    </div>
  );
});
