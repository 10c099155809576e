import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { IntervalHalves } from "../../drills/zav/questions/intervalQuestion";
import { intervalSpellingRecognition, isWrittenInterval } from "../../drills/zav/intervals/intervalSpellingRecognition";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { describeHalfInterval, describeInterval } from "./describeInterval";
import { describeNoteInSentence } from "./describeNotes";
import { IntervalWheel, needsTwoWheels } from "./answers/IntervalWheel";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";

const hairSpace = "\u200A";

/** Two notes are written, and the user names the interval between them. */
export function IntervalSpellingRecognitionDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.IntervalSpellingRecognition, drillProps, intervalSpellingRecognition);
  const { run, theme, actionBarColor } = drill;
  const { state, config } = run;
  const { asked } = state;
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const { formatString } = useTexts();

  const answer = (halves: IntervalHalves) => run.choose({ isRight: () => isWrittenInterval(state, halves) });
  const notes = asked && [asked.root, asked.top].map((note) => describeNoteInSentence(note, noteNames));
  return (
    <ZAVDrillScreen
      drill={drill}
      question={notes ? formatString("ISR_question", "drill", { notes: notes.join(`${hairSpace}-${hairSpace}`) }) : ""}
      answer={describeHalfInterval(state.half)}
      correction={asked ? describeInterval(asked.interval) : ""}
      hasSmallWheel={needsTwoWheels(config.intervals)}
    >
      <IntervalWheel
        intervals={config.intervals}
        onIntervalClick={(interval) => answer({ number: interval.getNumber(), quality: interval.getQuality() })}
        onHalfClick={(half) => {
          const halves = run.chooseHalf(half);
          if (halves) answer(halves);
        }}
        tint={actionBarColor}
        theme={theme}
      />
    </ZAVDrillScreen>
  );
}
