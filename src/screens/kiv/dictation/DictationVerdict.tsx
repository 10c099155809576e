import { AppId } from "../../../core/AppId";
import type { DictationRun } from "../../../drills/kiv/dictation/DictationRun";
import { useTexts } from "../../../frame/useTexts";
import { describeStaff } from "../../../training/describe/describeRhythm";
import type { PlayedRhythmDrill } from "../useRhythmDrill";
import { DictationStaff } from "./DictationStaff";

/** Takes the place of the wheel once an answer is judged. After a wrong one it shows what was played. */
export function DictationVerdict({ drill }: { drill: PlayedRhythmDrill<DictationRun> }) {
  const { question, state } = drill.run;
  const { getString } = useTexts(AppId.KIV);
  if (!question?.answered) return null;
  if (question.correct) {
    const nextStep = state.isOver() ? "drill_dictation_correct_text_finish" : "drill_dictation_correct_text";
    return (
      <div className="RhythmDictations__Verdict">
        <div className="RhythmDictations__Right">{getString("drill_correct", "drill")}</div>
        {getString(nextStep, "drill")}
      </div>
    );
  }
  return (
    <div className="RhythmDictations__Verdict">
      <div className="RhythmDictations__Wrong">
        {getString(question.isAnArcadeTimeout ? "drill_dictations_timeout" : "drill_dictations_wrong", "drill")}
      </div>
      <span className="OnlyHeard">{describeStaff(question.questionStaff)}</span>
      <DictationStaff drill={drill} staff={question.questionStaff} />
    </div>
  );
}
