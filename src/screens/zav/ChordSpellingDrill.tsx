import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { chordSpelling, isPositionNamed } from "../../drills/zav/chords/chordSpelling";
import type { WrittenChord } from "../../drills/zav/chords/writtenChord";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { getChordMarkup } from "../../music/pitch/chordMarkup";
import { ChordType } from "../../music/pitch/ChordType";
import { MusicItemNames } from "../../music/pitch/MusicItemNames";
import { describeNote, describeRightNotes, describeWrittenNotes } from "./describeNotes";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";
import { ZAVNoteInputWheel } from "./answers/ZAVNoteInputWheel";

/** The user writes the notes of a chord, from the bass upwards. */
export function ChordSpellingDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.ChordSpelling, drillProps, chordSpelling);
  const { state, config } = drill.run;
  const { asked, answeredNotes } = state;
  const { noteNames, chordNoteNames } = useStore(SettingsStore, (settings) => settings[AppId.ZAV]);
  const { formatString } = useTexts();

  const getQuestion = (chord: WrittenChord) =>
    formatString(isPositionNamed(config, chord) ? "CS_inversion_question" : "CS_question", "drill", {
      root: describeNote(chord.root, chordNoteNames),
      // A major chord is called by its root alone.
      chord_type: chord.chord.getType() === ChordType.Major ? "" : getChordMarkup(chord.chord.getType(), false),
      position: MusicItemNames.getChordInversionName(chord.inversion),
    });
  return (
    <ZAVDrillScreen
      drill={drill}
      question={asked ? getQuestion(asked) : ""}
      questionLines={config.maxInversion > 0 ? 2 : 1}
      answer={describeWrittenNotes(answeredNotes, noteNames)}
      correction={asked ? describeRightNotes(asked.notes, answeredNotes, noteNames) : ""}
      hasSmallWheel
    >
      <ZAVNoteInputWheel drill={drill} />
    </ZAVDrillScreen>
  );
}
