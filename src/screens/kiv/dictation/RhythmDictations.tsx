import { useId, type MouseEvent } from "react";
import { AppId } from "../../../core/AppId";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { DictationRun } from "../../../drills/kiv/dictation/DictationRun";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import { DrillBottomNavigation } from "../../../frame/drill/DrillBottomNavigation";
import { DrillKeyboardShortcutsHelper } from "../../../frame/drill/DrillKeyboardShortcutsHelper";
import { DrillResults } from "../../../frame/drill/results/DrillResults";
import { useScreenKey } from "../../../frame/keyboard/ScreenKey";
import { useAnswerArea } from "../../../frame/drill/useAnswerArea";
import { useCountdownBar } from "../../../frame/drill/useCountdownBar";
import { useSwipe, type SwipeDirection } from "../../../frame/drill/useSwipe";
import { RhythmInputWheel } from "../../../frame/rhythmInput/RhythmInputWheel";
import { SpokenRhythm } from "../../../frame/rhythmInput/SpokenRhythm";
import { useTexts } from "../../../frame/useTexts";
import { isAWheelButtonOrListItemElement } from "../../../frame/wheel/isAWheelButtonOrListItemElement";
import { RhythmDrillCompletion } from "../RhythmDrillCompletion";
import { useRhythmDrill, type PlayedRhythmDrill } from "../useRhythmDrill";
import { DictationStaff } from "./DictationStaff";
import { DictationVerdict } from "./DictationVerdict";
import "./RhythmDictations.css";

const app = AppId.KIV;
const { NotStarted, Answered, Finished } = RhythmDrillStatus;

/** The user writes down the rhythms that are played, in one voice or in two. */
export function RhythmDictations({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useRhythmDrill(drillProps, (screen) => new DictationRun(drillProps, screen));
  const { status, stats, outcome } = drill.run.state;
  if (status !== Finished || !outcome) return <RunningDictation drill={drill} />;
  return <DrillResults app={app} drillProps={drillProps} accentColor={drill.accentColor} stats={stats} {...outcome} />;
}

function RunningDictation({ drill }: { drill: PlayedRhythmDrill<DictationRun> }) {
  const { run, theme, accentColor, actionBarColor, displayStyle, staffSize } = drill;
  const { state, question } = run;
  const { getString } = useTexts(app);
  const isInAQuestion = run.isInAQuestion();
  const isAnswered = state.status === Answered;
  const countdownBarRef = useCountdownBar(run.countdown, isInAQuestion);
  const area = useAnswerArea(question);
  const writtenId = useId();
  useKeys(run);
  const swipe = useSwipe({
    onSwipe: (direction, start) => {
      if (isAWheelButtonOrListItemElement(start)) return;
      // The first screen asks for a swipe and names no direction.
      act(run, run.state.status === NotStarted ? "Left" : direction);
    },
    onTap: (start) => {
      if (start.closest(".RhythmDictations__Verdict")) run.replay();
    },
  });

  const onStaffClick = (event: MouseEvent) => {
    if (isAnswered) run.playUserAnswer();
    else if (!isInAQuestion) run.goOn();
    // A click by the keyboard has no place.
    else if (event.detail > 0) run.input.onUserStaffTouch(event);
  };

  return (
    <div className="RhythmDictations" style={{ "--staff-height": `${staffSize.height}px` }}>
      <RhythmDrillCompletion
        state={state}
        question={state.stats.numberOfQuestions + (isInAQuestion ? 1 : 0)}
        accentColor={accentColor}
        theme={theme}
        countdownBarRef={state.isArcade ? countdownBarRef : undefined}
      />
      <button
        type="button"
        className="RhythmDictations__Answer"
        style={staffSize}
        tabIndex={isAnswered ? 0 : -1}
        aria-label={question && getString(isAnswered ? "drill_play_your_answer" : "drill_your_answer", "drill")}
        aria-describedby={writtenId}
        onClick={onStaffClick}
        // A click leaves the focus where it is: with the next key, a frame would appear around the staff.
        onMouseDown={(event) => event.preventDefault()}
      >
        {question ? (
          <DictationStaff drill={drill} staff={question.userStaff} />
        ) : (
          <span className="RhythmDictations__Invitation">{getString("drill_swipe_to_start", "drill")}</span>
        )}
      </button>
      <SpokenRhythm id={writtenId} staff={question?.userStaff} input={run.input} />
      <div className="RhythmDictations__Input" {...swipe} {...area}>
        <div className={`RhythmDictations__Wheel ${isAnswered ? "RhythmDictations__Wheel--hidden" : ""}`}>
          <RhythmInputWheel
            // No question begins with the rests or the ratio that were chosen last in the one before.
            key={state.stats.numberOfQuestions}
            doNotAnimate={state.status !== NotStarted}
            drillConfig={state.config}
            listener={run.input}
            style={displayStyle}
            tint={actionBarColor}
            theme={theme}
          />
        </div>
        <div role="status">
          <DictationVerdict drill={drill} />
        </div>
      </div>
      <DrillBottomNavigation app={app} {...getButtons(run)} theme={theme} />
      <DrillKeyboardShortcutsHelper
        app={app}
        correct
        replay
        validate
        rhythmInput
        drillConfig={state.config}
        theme={theme}
      />
    </div>
  );
}

function useKeys(run: DictationRun): void {
  // Taken also when there is nothing to do, so that an eager finger does not press what has the focus.
  const actLike = (direction: SwipeDirection) => () => {
    act(run, direction);
    return true;
  };
  useScreenKey({ key: " " }, actLike("Left"));
  useScreenKey({ key: "Backspace" }, actLike("Right"), true);
  useScreenKey({ key: "r" }, actLike("Up"));
}

function act(run: DictationRun, direction: SwipeDirection): void {
  if (direction === "Right") run.input.onCorrectClick();
  else if (direction === "Left" || run.state.status === NotStarted) run.goOn();
  else run.replay();
}

function getButtons(run: DictationRun) {
  const { state } = run;
  const isInAQuestion = run.isInAQuestion();
  const stateOf = (isEnabled: boolean) => (isEnabled && state.sound.isReady ? "enabled" : "disabled");
  const goOn = () => run.goOn();
  const nextOrFinish = state.isOver() ? "drill_button_finish" : "drill_button_next";
  return {
    correctButton: stateOf(isInAQuestion),
    correctButtonHandler: () => run.input.onCorrectClick(),
    replayButton: stateOf(run.isReplayEnabled()),
    replayButtonHandler: () => run.replay(),
    validateButton: isInAQuestion ? "enabled" : undefined,
    validateButtonHandler: goOn,
    nextButton: isInAQuestion ? undefined : stateOf(true),
    nextButtonHandler: goOn,
    nextButtonStringId: state.status === NotStarted ? "drill_button_start" : nextOrFinish,
  } as const;
}
