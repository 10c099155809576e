import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { Direction } from "../../drills/zav/Direction";
import { intervalSpelling } from "../../drills/zav/intervals/intervalSpelling";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { MusicItemNames } from "../../music/pitch/MusicItemNames";
import { describeNoteInSentence, describeWrittenNotes } from "./describeNotes";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";
import { ZAVNoteInputWheel } from "./answers/ZAVNoteInputWheel";

/** The user writes the note that lies an interval above or below another one. */
export function IntervalSpellingDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.IntervalSpelling, drillProps, intervalSpelling);
  const { asked, answeredNotes } = drill.run.state;
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const { formatString } = useTexts();

  const question =
    asked &&
    formatString(asked.direction === Direction.Up ? "IS_up_question" : "IS_down_question", "drill", {
      interval: MusicItemNames.getIntervalName(asked.interval),
      note: describeNoteInSentence(asked.start, noteNames),
    });
  return (
    <ZAVDrillScreen
      drill={drill}
      question={question ?? ""}
      answer={describeWrittenNotes(answeredNotes, noteNames)}
      correction={asked ? describeNoteInSentence(asked.answer, noteNames) : ""}
      hasSmallWheel
    >
      <ZAVNoteInputWheel drill={drill} />
    </ZAVDrillScreen>
  );
}
