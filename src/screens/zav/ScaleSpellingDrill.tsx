import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { getRightNotes, scaleSpelling } from "../../drills/zav/scales/scaleSpelling";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { getScaleMarkup } from "../../music/pitch/getScaleMarkup";
import { describeNoteInSentence, describeRightNotes, describeWrittenNotes } from "./describeNotes";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";
import { ZAVNoteInputWheel } from "./answers/ZAVNoteInputWheel";

/** The user writes the notes of a scale. */
export function ScaleSpellingDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.ScaleSpelling, drillProps, scaleSpelling);
  const { state } = drill.run;
  const { asked, answeredNotes } = state;
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const { formatString } = useTexts();

  const question =
    asked &&
    formatString("SS_question", "drill", {
      root: describeNoteInSentence(asked.tonic, noteNames),
      scale: getScaleMarkup(asked.scale.getType()),
    });
  return (
    <ZAVDrillScreen
      drill={drill}
      question={question ?? ""}
      answer={describeWrittenNotes(answeredNotes, noteNames)}
      correction={describeRightNotes(getRightNotes(state), answeredNotes, noteNames)}
      hasSmallWheel
    >
      <ZAVNoteInputWheel drill={drill} />
    </ZAVDrillScreen>
  );
}
