import type { ReactNode } from "react";
import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillButtons } from "../../drills/run/DrillButtons";
import { DrillTypeHelper } from "../../drills/DrillTypeHelper";
import type { ZAVDrillRun } from "../../drills/zav/ZAVDrillRun";
import type { ZAVDrillState } from "../../drills/zav/ZAVDrillState";
import { ZAVDrillStatus } from "../../drills/zav/ZAVDrillStatus";
import { DrillResults } from "../../frame/drill/results/DrillResults";
import { useCountdownBar } from "../../frame/drill/useCountdownBar";
import type { SwipeDirection } from "../../frame/drill/useSwipe";
import { ZAVDrillLayout } from "./layout/ZAVDrillLayout";
import { useTexts } from "../../frame/useTexts";
import { wheelAppearDuration } from "../../frame/wheel/wheelAppearDuration";
import { Alteration } from "../../music/pitch/Alteration";
import { buildDrillText } from "./buildDrillText";
import type { PlayedDrill } from "../../frame/drill/useDrillRun";

interface ZAVDrillScreenProps {
  drill: PlayedDrill<ZAVDrillRun>;
  question: string;
  /** Of the longest question. A shorter one has its place too, so that the answers never move. */
  questionLines?: number;
  /** What is given so far of an answer, while a question is open. */
  answer?: string;
  /** What would have been right, once it is answered. */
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
  const { run, theme, accentColor } = drill;
  const { state, outcome } = run;
  const texts = useTexts();
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const completionBar1Ref = useCountdownBar(run.countdown, run.isInAQuestion());

  if (state.status === ZAVDrillStatus.Finished && outcome) {
    const { props: drillProps } = run;
    const { stats, items } = state;
    return <DrillResults app={AppId.ZAV} {...{ drillProps, accentColor, stats, items }} {...outcome} />;
  }

  const isStarted = state.status !== ZAVDrillStatus.NotStarted;
  // Before the start the texts wait for the answers to have been drawn.
  const inputDelay = inputType === "wheel" ? wheelAppearDuration(hasSmallWheel) : listAppearDuration;
  return (
    <ZAVDrillLayout
      drillProps={run.props}
      accentColor={accentColor}
      theme={theme}
      stats={state.stats}
      inAQuestion={run.isInAQuestion()}
      config={run.config}
      questionText={buildQuestion(isStarted ? question : texts.getString("drill_ready", "drill"), questionLines)}
      answerText={buildDrillText(getAnswerText(state, texts, correction, answer))}
      isCorrect={isJudged(state) ? state.question?.correct : undefined}
      questionAppearanceDelay={isStarted ? 0 : inputDelay + 200}
      answerAppearanceDelay={isStarted ? 0 : inputDelay + 900}
      inputComponent={children}
      inputComponentType={inputType}
      noteNames={noteNames}
      {...getButtons(run)}
      onBlankZoneClick={() => run.hush()}
      onSwipe={(direction) => onSwipe(run, direction)}
      completionBar1Ref={completionBar1Ref}
    />
  );
}

/** What a list of answers takes to appear, in ms. */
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

function getButtons(run: ZAVDrillRun): DrillButtons & { nextButtonStringId?: string; nextButtonSuffix?: string } {
  const { drillType, state } = run;
  const stateOf = (isEnabled: boolean) => (isEnabled ? "enabled" : "disabled");
  const { status, finishCountdown } = state;
  const nextButtonStringIds: Partial<Record<ZAVDrillStatus, string>> = {
    [ZAVDrillStatus.NotStarted]: "drill_button_start",
    [ZAVDrillStatus.AboutToBeFinished]: "drill_button_finish",
  };
  return {
    correctButton: DrillTypeHelper.isASpellingDrill(drillType) ? stateOf(run.isEraseEnabled()) : undefined,
    correctButtonHandler: () => run.eraseNote(),
    replayButton: DrillTypeHelper.isASoundDrill(drillType) ? stateOf(run.isReplayEnabled()) : undefined,
    replayButtonHandler: () => run.replay(),
    pauseButton: run.goesOnByItself() ? stateOf(run.isPauseEnabled()) : undefined,
    pauseButtonHandler: () => run.pause(),
    nextButton: stateOf(run.isNextEnabled()),
    nextButtonHandler: () => run.next(),
    nextButtonStringId: nextButtonStringIds[status],
    nextButtonSuffix: finishCountdown > 0 ? ` (${finishCountdown})` : undefined,
  };
}

function onSwipe(run: ZAVDrillRun, direction: SwipeDirection): void {
  if (run.state.status === ZAVDrillStatus.NotStarted) {
    run.next();
    return;
  }
  switch (direction) {
    case "Left":
      if (!run.next()) run.enterAlteration(Alteration.Natural);
      break;
    case "Right":
      run.eraseNote();
      break;
    default:
      run.replay();
  }
}
