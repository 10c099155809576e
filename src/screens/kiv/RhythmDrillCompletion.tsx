import type { Ref } from "react";
import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import type { Texts } from "../../core/texts/getTexts";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { localizedRoundToPlaces } from "../../core/texts/formatNumbers";
import type { RhythmDrillState } from "../../drills/kiv/RhythmDrillState";
import { RhythmDrillStatus } from "../../drills/kiv/RhythmDrillStatus";
import { DrillCompletionZone, warning } from "../../frame/drill/DrillCompletionZone";
import { formatMeasuredTime } from "../../frame/drill/results/formatTime";
import { useTexts } from "../../frame/useTexts";
import { isADictationDrill, isAReadingDrill } from "../../drills/rhythm/rhythmDrillTypes";

interface RhythmDrillCompletionProps {
  state: RhythmDrillState;
  /** The number of the question that is open, or else of the last one answered. */
  question: number;
  accentColor: string;
  theme: ThemeMode;
  /** For a drill whose upper bar shows the time that is left: see `useCountdownBar`. */
  countdownBarRef?: Ref<HTMLDivElement>;
}

/** Shows how far a rhythm drill has come. Figures that endanger its stars are marked. */
export function RhythmDrillCompletion(props: RhythmDrillCompletionProps) {
  const { state, question, accentColor, theme, countdownBarRef } = props;
  const texts = useTexts(AppId.KIV);
  const { numberOfQuestions: answered, numberOfCorrectQuestions: correct } = state.stats;
  const { numberOfQuestions: total } = state.config;
  // A drill without end has no share that is done: its lower bar is full from the first question on.
  const played = total > 0 ? question / total : Math.min(1, countdownBarRef ? question : answered);
  return (
    <DrillCompletionZone
      completionBar0Percentage={state.status === RhythmDrillStatus.NotStarted ? 0 : played}
      completionBar1Percentage={correct / Math.max(1, total || answered)}
      completionBar1Color={accentColor}
      animateBar1={!countdownBarRef}
      completionBar1Ref={countdownBarRef}
      text={describeProgress(state, `${question}/${total || "*"}`, texts)}
      theme={theme}
    />
  );
}

function describeProgress(state: RhythmDrillState, question: string, { formatString }: Texts): string {
  const { props, drillType, config, stats } = state;
  const { numberOfQuestions: answered, numberOfCorrectQuestions: right, averageResponseTime: average } = stats;
  if (state.isArcade) {
    const wrong = warning(`${answered - right}/${AppConfig[AppId.KIV].arcadeMaxNumberOfWrongAnswer}`);
    return formatString("completion_text_arcade", "drill", { question, wrong });
  }
  const correct = `${right}/${answered}`;
  if (isADictationDrill(drillType)) {
    const time = warning(
      localizedRoundToPlaces(average / 1000, 1),
      config.numberOfQuestions > 0 && average > config.timeLimit,
    );
    return formatString("completion_text_dictations", "drill", { question, correct, time });
  }
  const key = isAReadingDrill(drillType) ? "completion_text_reading" : "completion_text_imitation";
  const precision = formatMeasuredTime(props, stats, average);
  return formatString(key, "drill", { question, correct, precision });
}
