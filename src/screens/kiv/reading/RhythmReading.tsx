import { useEffect } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import { ReadingRun } from "../../../drills/kiv/tapping/reading/ReadingRun";
import { DrillKeyboardShortcutsHelper } from "../../../frame/drill/DrillKeyboardShortcutsHelper";
import { DrillResults } from "../../../frame/drill/results/DrillResults";
import { RhythmDrillCompletion } from "../RhythmDrillCompletion";
import { useOpening } from "../tapping/useOpening";
import { useRhythmDrill, type PlayedRhythmDrill } from "../useRhythmDrill";
import { LateTapsGuard } from "./LateTapsGuard";
import { ReadingInput } from "./ReadingInput";
import { ReadingStaves } from "./ReadingStaves";
import "./RhythmReading.css";
import { SilentModeButton } from "./SilentModeButton";

const app = AppId.KIV;

/** The first staff appears, then the second one, and then the count-off begins. */
const openingMs = [650, 1100, 1950];

/** The user taps what is written, staff after staff, with one hand or with two. */
export function RhythmReading({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useRhythmDrill(drillProps, (screen) => new ReadingRun(drillProps, screen));
  const { state, carbonCopyCustomDrill } = drill.run;
  const { status, stats, outcome } = state;
  if (status !== RhythmDrillStatus.Finished || !outcome) return <RunningReading drill={drill} />;
  const { accentColor } = drill;
  return (
    <>
      <DrillResults app={app} {...{ drillProps, accentColor, stats, carbonCopyCustomDrill }} {...outcome} />
      <LateTapsGuard />
    </>
  );
}

function RunningReading({ drill }: { drill: PlayedRhythmDrill<ReadingRun> }) {
  const { run, theme, accentColor, staffRenderer, staffSize } = drill;
  const layout = useStore(SettingsStore, (settings) => settings[app].twoVoiceLayout);
  const openingSteps = useOpening(staffRenderer !== undefined, openingMs);
  const isOpening = openingSteps < openingMs.length;
  useEffect(() => {
    if (!isOpening) run.begin();
  }, [run, isOpening]);

  return (
    <div className="RhythmReading">
      <RhythmDrillCompletion
        state={run.state}
        question={run.currentStaffNumber}
        accentColor={accentColor}
        theme={theme}
      />
      <div className="RhythmReading__Content" style={{ "--staff-height": `${staffSize.height}px` }}>
        <ReadingStaves drill={drill} numberOfShownStaves={isOpening ? openingSteps : Infinity} />
        <ReadingInput run={run} layout={layout} isOpening={isOpening} theme={theme} />
      </div>
      {!isOpening && <SilentModeButton run={run} accentColor={accentColor} />}
      <DrillKeyboardShortcutsHelper
        app={app}
        noNextButton
        rhythmTapInput
        twoVoiceRhythmTapInput={run.state.isTwoVoice}
        twoVoiceLayout={layout}
        theme={theme}
      />
    </div>
  );
}
