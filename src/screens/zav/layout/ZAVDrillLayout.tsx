import type { ReactNode } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { TextKey } from "../../../core/texts/TextKey";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import type { DrillButtons } from "../../../drills/run/DrillButtons";
import type {
  ChordConfig,
  ChordDegreeRecognitionConfig,
  IntervalConfig,
  ScaleConfig,
} from "../../../drills/zav/ZAVDrillConfig";
import type { ZAVDrillRun } from "../../../drills/zav/ZAVDrillRun";
import { ZAVDrillStatus } from "../../../drills/zav/ZAVDrillStatus";
import { zavTasks } from "../../../drills/zavTasks";
import { DrillBottomNavigation } from "../../../frame/drill/DrillBottomNavigation";
import { DrillKeyboardShortcutsHelper } from "../../../frame/drill/DrillKeyboardShortcutsHelper";
import type { DrillShortcuts } from "../../../frame/drill/shortcuts/listShortcuts";
import { useCountdownBar } from "../../../frame/drill/useCountdownBar";
import type { PlayedDrill } from "../../../frame/drill/useDrillRun";
import type { SwipeDirection } from "../../../frame/drill/useSwipe";
import { Alteration } from "../../../music/pitch/Alteration";
import { ZAVDrillInputZone } from "./ZAVDrillInputZone";
import { ZAVDrillQuestionCounter } from "./ZAVDrillQuestionCounter";

interface ZAVDrillLayoutProps {
  drill: PlayedDrill<ZAVDrillRun>;
  /** The wheel or the list of answers. */
  input: ReactNode;
  inputType: "wheel" | "list";
  /** The question and its answer, in words. */
  children: ReactNode;
}

/** A running ear-training drill: how far it is, the question, the answers and the buttons. */
export function ZAVDrillLayout({ drill, input, inputType, children }: ZAVDrillLayoutProps) {
  const { run, drillProps, theme, accentColor } = drill;
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const completionBar1Ref = useCountdownBar(run.countdown, run.isInAQuestion());
  const buttons = getButtons(run);
  return (
    <>
      <ZAVDrillQuestionCounter
        drillProps={drillProps}
        stats={run.state.stats}
        limits={run.config}
        inAQuestion={run.isInAQuestion()}
        completionBar1Color={accentColor}
        completionBar1Ref={completionBar1Ref}
        theme={theme}
      />
      {children}
      <ZAVDrillInputZone
        componentType={inputType}
        question={run.state.status === ZAVDrillStatus.Interlude || run.state.question}
        onClick={() => run.hush()}
        onSwipe={(direction) => onSwipe(run, direction)}
      >
        {input}
      </ZAVDrillInputZone>
      <DrillBottomNavigation app={AppId.ZAV} {...buttons} theme={theme} />
      <DrillKeyboardShortcutsHelper
        app={AppId.ZAV}
        theme={theme}
        correct={Boolean(buttons.correctButton)}
        replay={Boolean(buttons.replayButton)}
        pause={Boolean(buttons.pauseButton)}
        notes={Boolean(buttons.correctButton)}
        noteNames={noteNames}
        {...getAnswerShortcuts(run)}
      />
    </>
  );
}

function getButtons(
  run: ZAVDrillRun,
): DrillButtons & { nextButtonStringId?: TextKey<"drill">; nextButtonSuffix?: string } {
  const { drillType, state } = run;
  const stateOf = (isEnabled: boolean) => (isEnabled ? "enabled" : "disabled");
  const { status, finishCountdown } = state;
  const nextButtonStringIds: Partial<Record<ZAVDrillStatus, TextKey<"drill">>> = {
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

/** Only answers that are named have keys of their own. */
function getAnswerShortcuts({ drillType, config }: ZAVDrillRun): Partial<DrillShortcuts> {
  const { subject, answer } = zavTasks[drillType];
  if (answer === "written") return {};
  switch (subject) {
    case "Interval":
      return { intervals: (config as IntervalConfig).intervals };
    case "Chord": {
      const { chords, maxInversion } = config as ChordConfig;
      return { chords, withInversions: maxInversion > 0 };
    }
    case "Scale":
      return { scales: (config as ScaleConfig).scales };
    case "Degree": {
      const { keyMode, fourNotesChords, withInversions } = config as ChordDegreeRecognitionConfig;
      return { keyMode, fourNoteChords: fourNotesChords, withInversions };
    }
    case "Melody":
      return {};
  }
}
