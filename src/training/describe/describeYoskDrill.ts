/*
 * Turns a reading drill into text for display: a short name, a one-sentence description, or a
 * filled list of its settings. Each of these three first asks for the drill's clefs and answers
 * with an empty string when there are none, which is why later code may take the first clef
 * without a check. After that the path splits: several clefs, one clef with key signatures, or one
 * clef with plain notes. The smaller functions below supply the parts of the sentence, and
 * fillSettings drops the fields that do not apply.
 */
import { AppId } from "../../core/AppId";
import type { NoteNaming } from "../../core/choices/NoteNaming";
import { formatPercent } from "../../core/texts/formatNumbers";
import { getTexts } from "../../core/texts/getTexts";
import type { TextKey } from "../../core/texts/TextKey";
import { capitalize } from "../../core/utils/texts";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import {
  getAvailableClefs,
  getAvailableKeySignatures,
  getFocus,
  getMaxIntervalNumber,
  getNotesBeforeAChange,
  getPercentageOfForcedSeconds,
  getPositions,
} from "../../drills/custom/customReadingDrill";
import { shouldBeDisplayedLowercase } from "../../drills/yosk/noteNamings";
import { getClefName, getSubjectTitle, ReadingSubject } from "../../drills/yosk/readingSubjects";
import { substituteNamesWithinSentence } from "../../drills/yosk/substituteDynamicNoteNames";
import type { Clef } from "../../music/pitch/Clef";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import { IntervalNumber } from "../../music/pitch/IntervalNumber";
import { KeySignature } from "../../music/pitch/KeySignature";
import { enumerate, fillSettings, type Highlight } from "./fillSettings";

const { getString, formatString } = getTexts(AppId.YOSK);

/** The names of the limits that a drill can set to the steps between its notes. */
export const maxIntervalKeys: Readonly<Record<number, TextKey<"custom_drills">>> = {
  [IntervalNumber.Third]: "custom_drill_max_interval_number_third",
  [IntervalNumber.Fourth]: "custom_drill_max_interval_number_fourth",
  [IntervalNumber.Fifth]: "custom_drill_max_interval_number_fifth",
  [IntervalNumber.Sixth]: "custom_drill_max_interval_number_sixth",
  [IntervalNumber.Seventh]: "custom_drill_max_interval_number_seventh",
  [IntervalNumber.Octave]: "custom_drill_max_interval_number_octave",
};

/**
 * Must equal the number of clefs that a drill can choose from, since describeClefs compares
 * nothing but the count before it swaps the list for a fixed phrase.
 */
const numberOfClefs = 7;
/** Two octaves. Nobody reads a longer list, and all notes of all clefs would fill the window. */
const mostNotesNamedSingly = 15;

/** "Bass clef", "Mixed clefs". */
export function nameYoskDrill(drill: CustomDrill): string {
  const clefs = getAvailableClefs(drill);
  if (clefs.length === 0) return "";
  // Several clefs win over key signatures, so a drill with two clefs and sharps is still named
  // after its clefs.
  if (clefs.length > 1) return getSubjectTitle(ReadingSubject.MixedClefs);
  return hasKeySignatures(drill) ? getSubjectTitle(ReadingSubject.Keys) : capitalize(getClefName(clefs[0]!));
}

/** "Treble clef, mixed key signatures, up to 3 sharps.". */
export function describeYoskDrill(drill: CustomDrill, naming: NoteNaming): string {
  const clefs = getAvailableClefs(drill);
  // Adds the capital and the full stop in one place, so the parts are joined without either.
  const sentence = (text: string) => `${capitalize(text)}.`;
  if (clefs.length === 0) return "";
  // With several clefs the sentence tells how often the clef changes, and leaves out notes, focus
  // and key signatures.
  if (clefs.length > 1) return sentence(`${describeClefs(clefs)}, ${describeClefChanges(drill)}`);
  const focus = describeFocus(drill, naming);
  // Without key signatures the notes themselves are the description, and the clef goes unnamed.
  // With them the clef and the keys take the place of the notes.
  if (!hasKeySignatures(drill)) return sentence(listNotes(drill, clefs[0]!, naming) + focus);
  const keys = describeKeySignatures(getAvailableKeySignatures(drill), naming);
  return sentence(`${getClefName(clefs[0]!)}, ${keys}${focus}`);
}

/**
 * Wraps the values, not the words around them, in `highlight`. A value of false makes fillSettings
 * leave out the whole field.
 */
export function listYoskSettings(drill: CustomDrill, naming: NoteNaming, highlight: Highlight): string {
  const clefs = getAvailableClefs(drill);
  if (clefs.length === 0) return "";
  const questions = drill.getProperty("questions", 0);
  // Undefined for a limit that has no entry in the table, in which case the field is dropped.
  const maxIntervalKey = maxIntervalKeys[getMaxIntervalNumber(drill)];
  // A clef without notes yields an empty array, which flatMap removes, so no clef name is left
  // standing beside an empty list.
  const notesByClef = clefs.flatMap((clef) => {
    const notes = listNotes(drill, clef, naming);
    return notes ? `${highlight(notes)} (${getClefName(clef)})` : [];
  });
  const common = {
    notes: notesByClef.join(" - ") + describeFocus(drill, naming, highlight),
    percentage: highlight(formatPercent(getPercentageOfForcedSeconds(drill))),
    maxInterval: maxIntervalKey !== undefined && highlight(getString(maxIntervalKey, "custom_drills")),
    questions: questions > 0 && highlight(questions),
  };
  if (clefs.length > 1) {
    return fillSettings(AppId.YOSK, "custom_drill_multiple_clefs_desc", {
      ...common,
      clefs: highlight(clefs.map(getClefName).join(", ")),
      min: highlight(getNotesBeforeAChange(drill, "minimumNumberOfNotesBeforeAClefChange")),
      max: highlight(getNotesBeforeAChange(drill, "maximumNumberOfNotesBeforeAClefChange")),
    });
  }
  if (!hasKeySignatures(drill)) return fillSettings(AppId.YOSK, "custom_drill_single_clef_desc", common);
  const keys = getAvailableKeySignatures(drill);
  // With a single key `max` is false, so the field that holds it disappears. `min` is passed in
  // either case.
  return fillSettings(AppId.YOSK, "custom_drill_key_signatures_desc", {
    ...common,
    keySignatures: highlight(listKeySignatures(keys, naming)),
    min: highlight(getNotesBeforeAChange(drill, "minimumNumberOfNotesBeforeAKeySignatureChange")),
    max: keys.length > 1 && highlight(getNotesBeforeAChange(drill, "maximumNumberOfNotesBeforeAKeySignatureChange")),
  });
}

/** "F[#] major" in the user's note names, as it stands within a sentence. */
export function nameKeySignature(
  key: KeySignature,
  naming: NoteNaming,
  prefix: "key_signature" | "key_signature_full" = "key_signature",
): string {
  // The sign picks the text and the absolute value its number: -3 leads to "flats_3", 2 to
  // "sharps_2", and 0 to "sharps_0".
  const text = getString(`${prefix}_${key < 0 ? "flats" : "sharps"}_${Math.abs(key)}`, "key_signatures");
  return substituteNamesWithinSentence(text, naming);
}

/**
 * A drill that holds C major alone counts as having no key signatures, and so does an empty list.
 * C major beside another key does not change the answer.
 */
const hasKeySignatures = (drill: CustomDrill) =>
  getAvailableKeySignatures(drill).some((key) => key !== KeySignature.CMajor);

const listKeySignatures = (keys: readonly KeySignature[], naming: NoteNaming) =>
  keys.map((key) => nameKeySignature(key, naming)).join(", ");

/** "E, F, G", or in a drill of many notes "A3–C6, E6". */
function listNotes(drill: CustomDrill, clef: Clef, naming: NoteNaming): string {
  // Counts the notes of all clefs together, so that every clef of a drill is written in the same
  // form. Two clefs of 8 notes make 16, more than 15, and both are shown as ranges; exactly 15
  // notes are still named singly.
  const hasMany = getAvailableClefs(drill).flatMap((each) => getPositions(drill, each)).length > mostNotesNamedSingly;
  const name = (position: number) => nameNote(clef, position, naming, hasMany);
  const positions = getPositions(drill, clef);
  // Positions 0, 1, 2 and 4 become the ends [0, 2] and [4], hence one range and one single name.
  // The list of single names keeps the order of getPositions.
  return (hasMany ? getRanges(positions).map((ends) => ends.map(name).join("–")) : positions.map(name)).join(", ");
}

/** ", focus: G4" for a drill that asks one note more often than the others. */
function describeFocus(drill: CustomDrill, naming: NoteNaming, highlight: Highlight = String): string {
  const focus = getFocus(drill);
  // Compared with undefined because 0 is a position like the others and may be the focus.
  if (focus === undefined) return "";
  // With its octave, because a drill may hold two notes of one name.
  const note = highlight(nameNote(getAvailableClefs(drill)[0]!, focus, naming, true));
  // Brings its own leading comma, so callers can append the result whether or not there is a
  // focus.
  return `, ${formatString("acdd_focus", "custom_drills", { note })}`;
}

function nameNote(clef: Clef, position: number, naming: NoteNaming, withOctave: boolean): string {
  const name = ClefPositions.getNoteAt(clef, position).getNameForLanguage(naming, withOctave);
  return shouldBeDisplayedLowercase(naming) ? name.toLowerCase() : name;
}

/** The two ends of each run of neighbours; a position without neighbours stands alone. */
function getRanges(positions: readonly number[]): number[][] {
  const ranges: number[][] = [];
  // Sorts a copy, since neighbours are found by comparing with the run before, and the caller's
  // array must keep its order.
  for (const position of positions.toSorted((one, other) => one - other)) {
    const last = ranges.at(-1);
    // Position 5 after [4] gives [4, 5], and 6 then overwrites the end to give [4, 6]. A repeated
    // position is no successor of itself and would open a new run, so the positions should be
    // distinct.
    if (last?.at(-1) === position - 1) last[1] = position;
    else ranges.push([position]);
  }
  return ranges;
}

function describeClefs(clefs: readonly Clef[]): string {
  if (clefs.length === numberOfClefs) return getString("acdd_all_seven_clefs", "custom_drills");
  return enumerate(clefs.map(getClefName), ", ", ` ${getString("acdd_and", "custom_drills")} `);
}

function describeClefChanges(drill: CustomDrill): string {
  const min = getNotesBeforeAChange(drill, "minimumNumberOfNotesBeforeAClefChange");
  const max = getNotesBeforeAChange(drill, "maximumNumberOfNotesBeforeAClefChange");
  // Different limits are told as a span. Equal ones mean a fixed rhythm of change, with a wording
  // of its own for a change at every note.
  if (min !== max) return formatString("acdd_clef_changes", "custom_drills", { min, max });
  return formatString(min === 1 ? "acdd_clef_changes_every_note" : "acdd_clef_changes_every_notes", "custom_drills", {
    min,
  });
}

function describeKeySignatures(keys: readonly KeySignature[], naming: NoteNaming): string {
  if (keys.length === 1) {
    // The caller has ruled out a lone C major, so the number of signs is at least 1 here.
    const key = keys[0]!;
    const signs = nameSigns(key < 0 ? "flat" : "sharp", Math.abs(key));
    return `${nameKeySignature(key, naming, "key_signature_full")} (${Math.abs(key)} ${signs})`;
  }
  const mixed = getString("acdd_mixed_key_signatures", "custom_drills");
  const sharps = keys.filter((key) => key > 0);
  // A key of 0 falls among the flats and fails the check below, so a mix that contains it is
  // listed key by key.
  const flats = keys.filter((key) => key <= 0).map(Math.abs);
  // True for 1, 2, 3 in this order and for an empty list, false for 2, 3 or 2, 1. Where it holds,
  // the length of the list is also its highest number of signs, which the short form relies on.
  const countsFromOne = (numbers: readonly number[]) => numbers.every((number, i) => number === i + 1);
  if (!countsFromOne(sharps) || !countsFromOne(flats)) return `${mixed} (${listKeySignatures(keys, naming)})`;
  const upTo = (sign: Sign, count: number) =>
    count > 0 ? `, ${getString("acdd_up_to", "custom_drills")} ${count} ${nameSigns(sign, count)}` : "";
  // Three sharps and three flats share one number, "up to 3 sharps/flats". Three and two are told
  // apart, and a side without keys adds nothing.
  const rest = sharps.length === flats.length ? `/${nameSigns("flat", flats.length)}` : upTo("flat", flats.length);
  return mixed + upTo("sharp", sharps.length) + rest;
}

type Sign = "sharp" | "flat";

function nameSigns(sign: Sign, count: number): string {
  if (sign === "sharp") return getString(count > 1 ? "acdd_sharps" : "acdd_sharp", "custom_drills");
  return getString(count > 1 ? "acdd_flats" : "acdd_flat", "custom_drills");
}
