import { useState } from "react";
import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { NoteReadingRun } from "../../drills/yosk/NoteReadingRun";
import { ScreenKey } from "../../frame/keyboard/ScreenKey";
import { DrillKeyboardShortcutsHelper } from "../../frame/drill/DrillKeyboardShortcutsHelper";
import { DrillResults } from "../../frame/drill/results/DrillResults";
import { useCountdownBar } from "../../frame/drill/useCountdownBar";
import { useDrillRun } from "../../frame/drill/useDrillRun";
import { getNotesDisplayStyle } from "../../music/notation/getDisplayStyle";
import { NoteReadingDrillStatus } from "../../drills/yosk/NoteReadingDrillStatus";
import "./NoteReading.css";
import { NoteReadingInput } from "./NoteReadingInput";
import { NoteReadingQuestionCounter } from "./NoteReadingQuestionCounter";
import { ScrollingStaffView } from "./ScrollingStaffView";

const app = AppId.YOSK;

/** A reading drill: how far it is, the staff, and what to answer on. In the end its results. */
export function NoteReading({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useDrillRun(drillProps, (screen) => new NoteReadingRun(drillProps, screen));
  const { run, theme, accentColor } = drill;
  const { status, stats, outcome, countdown } = run;
  const noteNames = useStore(SettingsStore, (settings) => settings[app].noteNames);
  // A style that is left to chance stays for the whole run.
  const [displayStyle] = useState(() => getNotesDisplayStyle(SettingsStore.getState()[app].displayStyle));
  const countdownBar = useCountdownBar(countdown.current, countdown.isRunning());

  if (status === NoteReadingDrillStatus.Finished && outcome) {
    return <DrillResults app={app} {...{ drillProps, accentColor, stats }} items={run.items} {...outcome} />;
  }
  return (
    <>
      <NoteReadingQuestionCounter
        drillProps={drillProps}
        stats={stats}
        limits={run.config}
        inAQuestion={status === NoteReadingDrillStatus.WaitingForAnswer}
        completionBar1Color={accentColor}
        completionBar1Ref={countdownBar}
        theme={theme}
      />
      <div className="NoteReading">
        <div className="NoteReading__Staff">
          <ScrollingStaffView run={run} displayStyle={displayStyle} theme={theme} />
        </div>
        <NoteReadingInput drill={drill} />
      </div>
      <ScreenKey shortcut={{ key: " " }} onPress={() => run.finishDrill()} />
      <DrillKeyboardShortcutsHelper
        app={app}
        theme={theme}
        notes
        noteNames={noteNames}
        noNextButton
        alterationModifier={run.getAlterationType() !== undefined}
      />
    </>
  );
}
