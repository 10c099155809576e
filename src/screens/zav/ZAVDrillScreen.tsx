import type { ReactNode } from "react";
import { AppId } from "../../core/AppId";
import type { ZAVDrillRun } from "../../drills/zav/ZAVDrillRun";
import type { ZAVDrillState } from "../../drills/zav/ZAVDrillState";
import { ZAVDrillStatus } from "../../drills/zav/ZAVDrillStatus";
import { DrillResults } from "../../frame/drill/results/DrillResults";
import { zavTasks } from "../../drills/zavTasks";
import type { PlayedDrill } from "../../frame/drill/useDrillRun";
import { useTexts } from "../../frame/useTexts";
import { wheelAppearDuration } from "../../frame/wheel/wheelAppearDuration";
import { buildDrillText } from "./buildDrillText";
import { ZAVDrillLayout } from "./layout/ZAVDrillLayout";
import { ZAVDrillTextZone } from "./layout/ZAVDrillTextZone";

interface ZAVDrillScreenProps {
  drill: PlayedDrill<ZAVDrillRun>;
  question: string;
  /** Of the longest question. A shorter one has its place too, so that the answers never move. */
  questionLines?: number;
  /** The part of an answer that is given so far, while a question is open. */
  answer?: string;
  /** The right answer, shown once the question is answered. */
  correction: string;
  /** The wheel or the list of answers. */
  children: ReactNode;
  inputType?: "wheel" | "list";
  hasSmallWheel?: boolean;
}

/** Shows any ear-training drill, and its results when it is over. */
export function ZAVDrillScreen(props: ZAVDrillScreenProps) {
  const { drill, question, questionLines = 1, answer, correction } = props;
  const { children, inputType = "wheel", hasSmallWheel } = props;
  const { run, drillProps, accentColor } = drill;
  const { state, outcome } = run;
  const texts = useTexts();

  if (state.status === ZAVDrillStatus.Finished && outcome) {
    const { stats, items } = state;
    return <DrillResults app={AppId.ZAV} {...{ drillProps, accentColor, stats, items }} {...outcome} />;
  }

  const isStarted = state.status !== ZAVDrillStatus.NotStarted;
  // Before the start the texts wait for the answers to have been drawn.
  const inputDelay = inputType === "wheel" ? wheelAppearDuration(hasSmallWheel) : listAppearDuration;
  return (
    <ZAVDrillLayout drill={drill} inputType={inputType} input={children}>
      <ZAVDrillTextZone
        question={buildQuestion(isStarted ? question : texts.getString("drill_ready", "drill"), questionLines)}
        answer={buildDrillText(getAnswerText(state, texts, correction, answer))}
        {...findSpokenTexts(run)}
        isCorrect={isJudged(state) ? state.question?.correct : undefined}
        questionAppearanceDelay={isStarted ? 0 : inputDelay + 200}
        answerAppearanceDelay={isStarted ? 0 : inputDelay + 900}
      />
    </ZAVDrillLayout>
  );
}

/** Words that are always the same, and the names of chords as they sound, would only drown what has to be heard. */
function findSpokenTexts({ drillType, state }: ZAVDrillRun) {
  const isInterlude = state.status === ZAVDrillStatus.Interlude;
  // A place has to be live before its text changes.
  const isKeyNamed = isInterlude || state.status === ZAVDrillStatus.NotStarted;
  return { isQuestionSpoken: isKeyNamed || zavTasks[drillType].question === "read", isAnswerSpoken: !isInterlude };
}

/** The time in which a list of answers appears, in ms. */
const listAppearDuration = 400;

function buildQuestion(text: string, numberOfLines: number): string {
  const markup = buildDrillText(text);
  return "<br />".repeat(Math.max(0, numberOfLines - markup.split("<br />").length)) + markup;
}

/** The answer stands there until something new is asked or shown. */
const isJudged = ({ status, question }: ZAVDrillState) =>
  question?.answered === true && status !== ZAVDrillStatus.Interlude;

function getAnswerText(
  state: ZAVDrillState,
  { getString, formatString }: ReturnType<typeof useTexts>,
  correction: string,
  answer = "…",
): string {
  if (state.status === ZAVDrillStatus.NotStarted) return getString("drill_swipe_to_start", "drill");
  if (!isJudged(state)) return answer;
  if (state.question?.correct) return getString("correct_answer", "drill");
  const key = state.question?.isAnArcadeTimeout ? "timeout" : "wrong_answer";
  return formatString(key, "drill", { answer: `<span class="correctedAnswer">${correction}</span>` });
}
