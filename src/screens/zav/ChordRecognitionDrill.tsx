import { randomInt } from "../../core/utils/chance";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { ChordHalves } from "../../drills/zav/questions/chordQuestion";
import { chordRecognition, compareChord, isHeardChord, previewChord } from "../../drills/zav/chords/chordRecognition";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { ChordAnswerWheel, needsSmallWheel } from "./answers/ChordAnswerWheel";
import { describeChord, describeChordHalf, getChordQuestionKey } from "./describeChord";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";

const questionKeys = {
  chord: "CR_question",
  inversion: "CR_inversion_question",
  chordAndInversion: "CR_chord_inversion_question",
} as const;

/** A chord sounds, and the user names it, its position, or both. */
export function ChordRecognitionDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.ChordRecognition, drillProps, chordRecognition);
  const { run } = drill;
  const { state, config } = run;
  const { getString } = useTexts();

  const onAnswer = (answer: ChordHalves) =>
    run.choose({
      isRight: () => isHeardChord(state, config, answer),
      compare: () => compareChord(state, config, answer),
      preview: () => previewChord(state, config, answer, randomInt),
    });

  return (
    <ZAVDrillScreen
      drill={drill}
      question={getString(getChordQuestionKey(questionKeys, config), "drill")}
      answer={describeChordHalf(state.half)}
      correction={state.asked ? describeChord(config, state.asked) : ""}
      hasSmallWheel={needsSmallWheel(config)}
    >
      <ChordAnswerWheel drill={drill} onAnswer={onAnswer} />
    </ZAVDrillScreen>
  );
}
