import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { chordSpellingRecognition, isWrittenChord } from "../../drills/zav/chords/chordSpellingRecognition";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { ChordAnswerWheel, needsSmallWheel } from "./answers/ChordAnswerWheel";
import { describeChord, describeChordHalf, getChordQuestionKey } from "./describeChord";
import { describeNoteInSentence } from "./describeNotes";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";

const questionKeys = {
  chord: "CSR_question",
  inversion: "CSR_inversion_question",
  chordAndInversion: "CSR_chord_inversion_question",
} as const;

/** The notes of a chord are written, and the user names the chord, its position or both. */
export function ChordSpellingRecognitionDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.ChordSpellingRecognition, drillProps, chordSpellingRecognition);
  const { run } = drill;
  const { state, config } = run;
  const { asked, half } = state;
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const { formatString } = useTexts();

  const names = asked?.notes.map((note) => describeNoteInSentence(note, noteNames)).join(" ");
  return (
    <ZAVDrillScreen
      drill={drill}
      question={names ? formatString(getChordQuestionKey(questionKeys, config), "drill", { chord_notes: names }) : ""}
      questionLines={2}
      answer={describeChordHalf(half)}
      correction={asked ? describeChord(config, asked) : ""}
      hasSmallWheel={needsSmallWheel(config)}
    >
      <ChordAnswerWheel
        drill={drill}
        onAnswer={(answer) => run.choose({ isRight: () => isWrittenChord(state, config, answer) })}
      />
    </ZAVDrillScreen>
  );
}
