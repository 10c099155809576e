import { memo } from "react";
import { RichText } from "../../../frame/RichText";
import "./ZAVDrillTextZone.css";

interface ZAVDrillTextZoneProps {
  /** Both with markup. */
  question: string;
  answer: string;
  /** How the question was answered, once it is. */
  isCorrect?: boolean;
  /** In ms. The texts wait for the answer wheel to be drawn. */
  questionAppearanceDelay: number;
  answerAppearanceDelay: number;
}

export const ZAVDrillTextZone = memo(function ZAVDrillTextZone(props: ZAVDrillTextZoneProps) {
  const { question, answer, isCorrect, questionAppearanceDelay, answerAppearanceDelay } = props;
  const judgement = isCorrect === undefined ? "" : `ZAVDrillTextZone__Answer--${isCorrect ? "right" : "wrong"}`;
  return (
    <div className="ZAVDrillTextZone">
      <div className="ZAVDrillTextZone__Question" style={{ animationDelay: `${questionAppearanceDelay}ms` }}>
        <RichText markup={question} />
      </div>
      <div
        className={`ZAVDrillTextZone__Answer ${judgement}`}
        style={{ animationDelay: `${answerAppearanceDelay}ms` }}
        role="status"
      >
        <RichText markup={answer} />
      </div>
    </div>
  );
});
