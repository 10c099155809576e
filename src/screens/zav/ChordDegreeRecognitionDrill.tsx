import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { randomInt } from "../../core/utils/chance";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import {
  chordDegreeRecognition,
  compareDegree,
  getHighestInversion,
  isHeardDegree,
  mayCompareDegrees,
  type DegreeHalves,
} from "../../drills/zav/chords/chordDegreeRecognition";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { ChordDegreeWheel } from "./answers/ChordDegreeWheel";
import { describeDegree, describeDegreeHalf, describeKeyChange } from "./describeDegree";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";

/** A cadence leads into a key. Then its chords sound, and the user names the degree on which each of them stands. */
export function ChordDegreeRecognitionDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.ChordDegreeRecognition, drillProps, chordDegreeRecognition);
  const { run, theme, actionBarColor } = drill;
  const { state, config } = run;
  const { keyMode, fourNotesChords, withInversions, degrees } = config;
  const { getString } = useTexts();
  const naming = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);

  const choose = (half: Partial<DegreeHalves>) => {
    const answer = run.chooseHalf(withInversions ? half : { ...half, inversion: 0 });
    if (!answer) return;
    run.choose({
      isRight: () => isHeardDegree(state, answer),
      compare: () => (mayCompareDegrees(run.props) ? compareDegree(state, config, answer, randomInt) : undefined),
    });
  };

  const { asked, keyChangeStep } = state;
  const texts =
    keyChangeStep === undefined
      ? { question: getString("CDR_question", "drill"), answer: describeDegreeHalf(config, state.half) }
      : describeKeyChange(keyChangeStep, state, config, naming);
  return (
    <ZAVDrillScreen
      drill={drill}
      {...texts}
      correction={asked ? describeDegree(config, asked) : ""}
      hasSmallWheel={withInversions}
    >
      <ChordDegreeWheel
        keyMode={keyMode}
        fourNotesChords={fourNotesChords}
        inversions={getHighestInversion(config)}
        degrees={degrees}
        onChordDegreeClick={(degree) => choose({ degree })}
        onInversionClick={(inversion) => choose({ inversion })}
        tint={actionBarColor}
        theme={theme}
      />
    </ZAVDrillScreen>
  );
}
