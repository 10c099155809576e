import { formatString, getString } from "../../core/texts/getString";
import { writeMinorKeysSmall } from "../../core/texts/writeMinorKeysSmall";
import type { NoteNaming } from "../../core/choices/NoteNaming";
import type { ChordDegreeRecognitionDrillState, DegreeHalves } from "../../drills/zav/chords/chordDegreeRecognition";
import { getHeardCadence, KeyChangeStep } from "../../drills/zav/chords/keyChange";
import type { ChordDegreeRecognitionConfig } from "../../drills/zav/ZAVDrillConfig";
import { getDegreeMarkup } from "../../music/pitch/chordMarkup";
import type { KeyMode } from "../../music/pitch/KeyMode";
import { MusicItemNames } from "../../music/pitch/MusicItemNames";
import { describeInversionHalf } from "./describeChord";
import { describeNoteInSentence } from "./describeNotes";

type Config = ChordDegreeRecognitionConfig;

/** Describes the part that is given so far of an answer with both the degree and its position. */
export function describeDegreeHalf(
  { keyMode, fourNotesChords }: Config,
  { degree, inversion }: Partial<DegreeHalves>,
): string | undefined {
  return degree === undefined
    ? describeInversionHalf(inversion)
    : `${getDegreeMarkup(keyMode, fourNotesChords, degree)}…`;
}

/** The right answer. */
export function describeDegree(config: Config, { degree, inversion }: DegreeHalves): string {
  const name = getDegreeMarkup(config.keyMode, config.fourNotesChords, degree);
  return config.withInversions ? `${name}, ${MusicItemNames.getChordInversionName(inversion)}` : name;
}

/** Names the key to come, and each chord of its cadence as it sounds. */
export function describeKeyChange(
  step: KeyChangeStep,
  { tonics }: ChordDegreeRecognitionDrillState,
  { keyMode }: Config,
  naming: NoteNaming,
): { question: string; answer: string } {
  if (step === KeyChangeStep.Announcement) return { question: getString("CDR_switchKey", "drill"), answer: "" };
  const question = formatString(tonics.length === 1 ? "CDR_firstKey" : "CDR_newKey", "drill", {
    tonic: describeNoteInSentence(tonics.at(-1)!, naming),
    key: MusicItemNames.getKeyModeName(keyMode),
  });
  return { question: writeMinorKeysSmall(question), answer: describeCadence(step, keyMode) };
}

function describeCadence(step: KeyChangeStep, mode: KeyMode): string {
  if (step === KeyChangeStep.Name) return "…";
  if (step === KeyChangeStep.Ready) return getString("drill_ready", "drill");
  // Also a drill on seventh chords begins with triads.
  const heard = getHeardCadence(step, mode).map((degree) => getDegreeMarkup(mode, false, degree));
  const toCome = step === KeyChangeStep.TonicAgain ? [] : ["…"];
  return formatString("CDR_playing", "drill", { degrees: [...heard, ...toCome].join(" - ") });
}
