import { useEffect, useState } from "react";
import { AppId } from "../../../core/AppId";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import { ImitationRun } from "../../../drills/kiv/tapping/imitation/ImitationRun";
import { areTapsTaken } from "../../../drills/kiv/tapping/tapTiming";
import { DrillBottomNavigation } from "../../../frame/drill/DrillBottomNavigation";
import { useScreenKey } from "../../../frame/keyboard/ScreenKey";
import { DrillKeyboardShortcutsHelper } from "../../../frame/drill/DrillKeyboardShortcutsHelper";
import { DrillResults } from "../../../frame/drill/results/DrillResults";
import { useSwipe } from "../../../frame/drill/useSwipe";
import { useTexts } from "../../../frame/useTexts";
import { RhythmDrillCompletion } from "../RhythmDrillCompletion";
import { createBlankStaff } from "../tapping/createBlankStaff";
import { freeTapKeys } from "../tapping/freeTapKeys";
import { TapPad } from "../tapping/TapPad";
import { TappedStaff } from "../tapping/TappedStaff";
import { useOpening } from "../tapping/useOpening";
import { useTapKeys } from "../tapping/useTapKeys";
import { useRhythmDrill, type PlayedRhythmDrill } from "../useRhythmDrill";
import { getImitationMessage } from "./getImitationMessage";
import "./RhythmImitation.css";

const app = AppId.KIV;
const { NotStarted, WaitingForAnswer, Finished } = RhythmDrillStatus;

/** The clef appears, and then the tap button. */
const openingMs = [300, 1150];

/** The user hears a rhythm and taps it back, as often as it takes. */
export function RhythmImitation({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useRhythmDrill(drillProps, (screen) => new ImitationRun(drillProps, screen));
  const { status, stats, outcome } = drill.run.state;
  if (status !== Finished || !outcome) return <RunningImitation drill={drill} />;
  return <DrillResults app={app} drillProps={drillProps} accentColor={drill.accentColor} stats={stats} {...outcome} />;
}

function RunningImitation({ drill }: { drill: PlayedRhythmDrill<ImitationRun> }) {
  const { run, theme, accentColor, staffRenderer } = drill;
  const { state, question, playing } = run;
  const texts = useTexts(app);
  const tap = texts.getString("drill_tap", "drill");
  const openingSteps = useOpening(staffRenderer !== undefined, openingMs);
  const [blankStaves] = useState(() => ({
    line: createBlankStaff(false, { clef: false, barLine: false }),
    withClef: createBlankStaff(false, { clef: true, barLine: false }),
  }));
  const swipe = useSwipe({ onSwipe: () => run.goOn() });
  useKeys(run);

  return (
    <div className="RhythmImitation">
      <RhythmDrillCompletion state={state} question={question?.number ?? 0} accentColor={accentColor} theme={theme} />
      <div className="RhythmImitation__Content" {...swipe}>
        <div className="RhythmImitation__Staff">
          <TappedStaff
            drill={drill}
            staff={question?.staff ?? (openingSteps > 0 ? blankStaves.withClef : blankStaves.line)}
            attempts={playing?.attempts.latest && [playing.attempts.latest]}
            markShape="square"
            playing={playing}
            isCursorWaiting={run.isCursorWaiting}
          />
        </div>
        <p className={`RhythmImitation__Message ${question ? "" : "RhythmImitation__Message--opening"}`} role="status">
          {getImitationMessage(run, texts)}
        </p>
        <TapPad
          size={200}
          openingDelayMs={300}
          isOpening={!question && openingSteps < openingMs.length}
          isEnabled={areTapsTaken(state.status)}
          text={state.status === WaitingForAnswer ? tap : ""}
          name={tap}
          theme={theme}
          onTap={(timeNanos) => run.tap(timeNanos)}
        />
      </div>
      <DrillBottomNavigation app={app} {...getButtons(run)} theme={theme} />
      <DrillKeyboardShortcutsHelper app={app} replay rhythmTapInput theme={theme} />
    </div>
  );
}

function useKeys(run: ImitationRun): void {
  const { playing } = run;
  useEffect(() => {
    if (playing) freeTapKeys();
  }, [playing]);
  useTapKeys({
    onKey: (timeNanos) => (run.state.status === NotStarted ? run.goOn() : run.tap(timeNanos)),
    onMIDINote: (timeNanos) => run.tap(timeNanos),
  });
  useScreenKey({ key: "r" }, () => {
    run.replay();
    return true;
  });
  useScreenKey({ key: "n" }, () => {
    run.goOn();
    return true;
  });
}

function getButtons(run: ImitationRun) {
  const { state } = run;
  const nextOrFinish = state.isOver() ? "drill_button_finish" : "drill_button_next";
  return {
    replayButton: run.isInAQuestion() ? "enabled" : "disabled",
    replayButtonHandler: () => run.replay(),
    nextButton: run.canGoOn() ? "enabled" : "disabled",
    nextButtonHandler: () => run.goOn(),
    nextButtonStringId: state.status === NotStarted ? "drill_button_start" : nextOrFinish,
  } as const;
}
