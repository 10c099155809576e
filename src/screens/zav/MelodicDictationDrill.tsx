import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import {
  chooseComparedLetter,
  compareNote,
  getRightNotes,
  melodicDictation,
} from "../../drills/zav/scales/melodicDictation";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import type { Alteration } from "../../music/pitch/Alteration";
import { getScaleMarkup } from "../../music/pitch/getScaleMarkup";
import type { NoteName } from "../../music/pitch/NoteName";
import { describeNoteInSentence, describeRightNotes, describeWrittenNotes } from "./describeNotes";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";
import { ZAVNoteInputWheel } from "./answers/ZAVNoteInputWheel";

/** A short melody sounds, and the user writes its notes. */
export function MelodicDictationDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.MelodicDictation, drillProps, melodicDictation);
  const { run } = drill;
  const { state, config } = run;
  const { melody, answeredNotes, question } = state;
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const { getString, formatString } = useTexts();

  const describeStart = () => {
    const tonic = melody ? describeNoteInSentence(melody.notes[0]!, noteNames) : "";
    if (!config.scale) return formatString("MD_helper_chromatic", "drill", { first_note: tonic });
    const scale_type = getScaleMarkup(config.scale.getType());
    return formatString("MD_helper", "drill", { tonic, scale_type, first_note: tonic });
  };

  // Once the melody is written, the wheel lets hear single notes beside it.
  const onLetter = (letter: NoteName) => {
    if (!run.enterLetter(letter)) chooseComparedLetter(state, letter);
    return true;
  };
  const onAlteration = (alteration: Alteration) => {
    if (!run.enterAlteration(alteration)) run.choose({ compare: () => compareNote(state, alteration) });
    return true;
  };

  const rightNotes = getRightNotes(state, config);
  // Who ran out of time has not written anything wrong.
  const writtenNotes = question?.isAnArcadeTimeout ? rightNotes : answeredNotes;
  return (
    <ZAVDrillScreen
      drill={drill}
      question={getString("MD_question", "drill")}
      answer={answeredNotes.length > 0 ? describeWrittenNotes(answeredNotes, noteNames) : describeStart()}
      correction={describeRightNotes(rightNotes, writtenNotes, noteNames)}
      hasSmallWheel
    >
      <ZAVNoteInputWheel drill={drill} onLetter={onLetter} onAlteration={onAlteration} />
    </ZAVDrillScreen>
  );
}
