import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { buildScale, isRightScale } from "../../drills/zav/questions/scaleQuestion";
import { scaleSpellingRecognition } from "../../drills/zav/scales/scaleSpellingRecognition";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { getScaleMarkup } from "../../music/pitch/getScaleMarkup";
import { describeNoteInSentence } from "./describeNotes";
import { ScaleList } from "./answers/ScaleList";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";

/** The user reads the notes of a scale and names it. */
export function ScaleSpellingRecognitionDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.ScaleSpellingRecognition, drillProps, scaleSpellingRecognition);
  const { run, theme, actionBarColor } = drill;
  const { asked } = run.state;
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const { formatString } = useTexts();

  const notes = asked ? buildScale(asked) : [];
  return (
    <ZAVDrillScreen
      drill={drill}
      question={formatString("SSR_question", "drill", {
        scale_notes: notes.map((note) => describeNoteInSentence(note, noteNames)).join(" "),
      })}
      correction={asked ? getScaleMarkup(asked.scale.getType()) : ""}
      inputType="list"
    >
      <ScaleList
        scales={run.config.scales}
        onScaleClick={(scale) => run.choose({ isRight: () => isRightScale(asked, scale) })}
        tint={actionBarColor}
        theme={theme}
      />
    </ZAVDrillScreen>
  );
}
