/*
 * Describes a ZAV drill either as one sentence, whose pattern depends on the drill type, or as a
 * filled list of settings. Both go through `read`, which takes the drill's own value, then that of
 * openZavOptions, then that of usualZavOptions, and finally 0. The small naming functions turn
 * such a number into a row of zavCustomDrillOptionKeys, mostly by subtracting the first value of
 * its enum. The sentence picks the parts that its type needs, whereas the settings are computed
 * for every type and the text of the type chooses among them.
 */
import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import type { NoteNaming } from "../../core/choices/NoteNaming";
import { getString } from "../../core/texts/getString";
import { capitalize } from "../../core/utils/texts";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { ChordPosition } from "../../drills/zav/ChordPosition";
import { ChordDensity } from "../../drills/zav/configs/ChordDensity";
import { DictationMoves } from "../../drills/zav/configs/DictationMoves";
import { DictationNoteLimit } from "../../drills/zav/configs/DictationNoteLimit";
import { Direction } from "../../drills/zav/Direction";
import { PlayMode } from "../../drills/zav/PlayMode";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { zavTasks } from "../../drills/zavTasks";
import { getChordMarkup } from "../../music/pitch/chordMarkup";
import { getScaleMarkup } from "../../music/pitch/getScaleMarkup";
import { Interval } from "../../music/pitch/Interval";
import { MusicItemNames } from "../../music/pitch/MusicItemNames";
import { nameNote } from "../../music/pitch/nameNote";
import { Note } from "../../music/pitch/Note";
import { writeWithinSentence } from "../../music/pitch/spellForReader";
import { fillSettings, type Highlight } from "./fillSettings";
import { openZavOptions, usualZavOptions, type ZavNumberKey } from "./usualZavOptions";
import { zavCustomDrillOptionKeys } from "./zavCustomDrillOptionKeys";

const { IntervalRecognition, ChordRecognition, ChordDegreeRecognition, ScaleRecognition, MelodicDictation } =
  ZAVDrillType;

const config = AppConfig[AppId.ZAV];

/** "m3, M3 (melodic, ascending).". */
export function describeZavDrill(drill: CustomDrill, naming: NoteNaming): string {
  // Stays undefined when the drill has no such list, and the cases below then leave the phrase
  // out.
  const inversions = drill.getPropertyArray("inversions") && getString("including_inversions", "custom_drills");
  switch (drill.type) {
    case ZAVDrillType.IntervalSpelling: {
      const names = getIntervals(drill).map(
        (interval) => `${MusicItemNames.getIntervalName(interval)} (${MusicItemNames.getIntervalShortName(interval)})`,
      );
      return `${capitalize(join(...names))}.`;
    }
    case IntervalRecognition: {
      // A direction means something only when notes sound one after the other, and it is worth a
      // word only when it is fixed. A harmonic drill or one with both directions names just its
      // modes.
      const hasOneDirection = read(drill, "mode") !== PlayMode.Harmonic && read(drill, "direction") !== Direction.Both;
      return `${listIntervals(drill)} (${join(listModes(drill), hasOneDirection && nameDirection(drill))}).`;
    }
    case ZAVDrillType.IntervalSpellingRecognition:
      return `${listIntervals(drill)}.`;
    case ZAVDrillType.ChordSpelling:
    case ZAVDrillType.ChordSpellingRecognition:
      // Adds the brackets together with the phrase, so a drill without inversions does not end in
      // an empty pair.
      return `${listChords(drill, "chords")}${inversions ? ` (${inversions})` : ""}.`;
    case ChordRecognition: {
      // Close position goes unmentioned; the open one is named.
      const isOpen = read(drill, "chordPositions") === ChordPosition.Open;
      const details = join(listModes(drill), isOpen && nameChordPosition(drill), inversions);
      return `${listChords(drill, "chords")} (${details}).`;
    }
    case ZAVDrillType.ScaleSpelling:
    case ScaleRecognition:
    case ZAVDrillType.ScaleSpellingRecognition:
      return `${capitalize(listScales(drill))}.`;
    case MelodicDictation: {
      // False without a fixed root and undefined when the tonic is drawn by chance; in both cases
      // the scale stands alone. With a tonic the result reads like "F♯ major, 5 notes (easy).".
      const tonic = isOn(drill, "fixedRoot") && nameTonic(drill, naming);
      const key = tonic ? `${tonic} ${nameScale(drill)}` : nameScale(drill);
      const notes = `${read(drill, "numberOfNotes")} ${getString("notes", "custom_drills")}`;
      return `${capitalize(key)}, ${notes} (${nameMoves(drill)}).`;
    }
    case ChordDegreeRecognition: {
      const inverted = isOn(drill, "withInversions") && getString("with_inversions", "custom_drills");
      return `${capitalize(join(nameKeyMode(drill), nameDensity(drill), inverted))}.`;
    }
    default:
      return "";
  }
}

/** The text of each type takes those that it has. */
export function listZavSettings(drill: CustomDrill, naming: NoteNaming, highlight: Highlight): string {
  const { type } = drill;
  // The key of the text is built from the type below, so an unknown type has to leave before that.
  if (!(type in ZAVDrillType)) return "";
  // A type without a usual mode, such as the scales or the dictation, counts as melodic. Direction
  // and speed are dropped for a drill that is purely harmonic.
  const isMelodic = usualZavOptions[type]?.mode === undefined || read(drill, "mode") !== PlayMode.Harmonic;
  // A dictation shows which tonic is fixed, or that it is random; the other types just say yes.
  const fixedRoot =
    type === MelodicDictation
      ? (nameTonic(drill, naming) ?? getString("custom_drill_random_tonic", "custom_drills"))
      : nameOption("custom_drill_fixed_root", 1);
  // Everything is computed whatever the type, so each helper has to cope with options that the
  // type lacks. False drops a field, while an empty string counts as a value and is kept. The
  // speed is stored as a duration and shown as a number per minute: 500 gives 60,000 / 500 = 120,
  // so a shorter time shows as a higher number.
  const values = {
    intervals: listIntervals(drill),
    chords: listChords(drill, "chords"),
    inversions: listChords(drill, "inversions") || false,
    excludedInversions: drill.getPropertyArray("excludedInversions")?.join(", ") ?? false,
    chordPositions: nameChordPosition(drill),
    scales: listScales(drill),
    scale: nameScale(drill),
    mode: nameOption("custom_drill_modes", read(drill, "mode") - PlayMode.Melodic),
    direction: isMelodic && nameDirection(drill),
    speed: isMelodic && Math.round(60_000 / drill.getProperty("speed", config.arpeggiationSpeed)),
    fixedRoot: isOn(drill, "fixedRoot") && fixedRoot,
    compound: nameOption("custom_drill_compounds", read(drill, "compound")),
    octave1: read(drill, "octave1"),
    octave2: read(drill, "octave2"),
    numberOfNotes: read(drill, "numberOfNotes"),
    moves: nameMoves(drill),
    lowestNote: nameOption("custom_drill_lowest_notes", read(drill, "lowestNote") - DictationNoteLimit.Tonic),
    highestNote: nameOption("custom_drill_highest_notes", read(drill, "highestNote") - DictationNoteLimit.FifthAbove),
    keyMode: nameKeyMode(drill),
    numberOfChords: read(drill, "numberOfChords"),
    chordDensity: nameDensity(drill),
    withInversions: isOn(drill, "withInversions") && nameOption("custom_drill_with_inversions", 1),
    questions: drill.getProperty("questions", 0) || false,
  } as const;
  const settings = Object.entries(values).map(([name, value]) => [name, value !== false && highlight(value)]);
  return fillSettings(AppId.ZAV, `custom_drill_${type}_desc`, Object.fromEntries(settings));
}

/**
 * Skips false, undefined and empty strings, which lets callers write optional parts as `condition
 * && text`.
 */
const join = (...parts: readonly (string | false | undefined)[]) => parts.filter(Boolean).join(", ");

/** Reads an option of a drill, or what the drill is played with where it leaves the option open. */
const read = (drill: CustomDrill, key: ZavNumberKey) =>
  drill.getProperty(key, openZavOptions[drill.type]?.[key] ?? usualZavOptions[drill.type]?.[key] ?? 0);
const isOn = (drill: CustomDrill, key: ZavNumberKey) => read(drill, key) > 0;

/** Empty for a value that this version does not know. */
function nameOption(list: keyof typeof zavCustomDrillOptionKeys, row: number): string {
  // A negative row or one beyond the end finds no key, which leads to the empty string.
  const key = zavCustomDrillOptionKeys[list][row];
  return key ? getString(key, "custom_drills") : "";
}

/**
 * The two lists run in parallel: "numbers=2,4|qualities=1,0" gives the pairs (2, 1) and (4, 0).
 * The numbers decide how many intervals there are.
 */
function getIntervals(drill: CustomDrill): Interval[] {
  const qualities = drill.getPropertyArray("qualities") ?? [];
  return (drill.getPropertyArray("numbers") ?? []).map((number, i) => new Interval(number, qualities[i]));
}

const listIntervals = (drill: CustomDrill) =>
  join(...getIntervals(drill).map((interval) => MusicItemNames.getIntervalMarkup(interval)));

/**
 * Serves both "chords" and "inversions", as each holds chord types. A missing list gives an empty
 * string.
 */
const listChords = (drill: CustomDrill, key: string) =>
  join(...(drill.getPropertyArray(key) ?? []).map((type) => getChordMarkup(type)));

const listScales = (drill: CustomDrill) => join(...(drill.getPropertyArray("scales") ?? []).map(getScaleMarkup));

const nameScale = (drill: CustomDrill) => getScaleMarkup(read(drill, "scale"));

/** Nothing when the tonic is drawn by chance. */
function nameTonic(drill: CustomDrill, naming: NoteNaming): string | undefined {
  const id = read(drill, "tonic");
  if (id <= 0) return undefined;
  // The alteration is written in square brackets, the form in which note signs are marked in these
  // texts.
  return writeWithinSentence(nameNote(Note.getNoteFromId(id), Note.getAlterationFromId(id), naming, "[", "]"), naming);
}

/** In a sentence "random" alone would not say what is left to chance. */
function listModes(drill: CustomDrill): string {
  // Both is spelled out as its two modes, while any other mode is named by its own row.
  const modes = read(drill, "mode") === PlayMode.Both ? [PlayMode.Melodic, PlayMode.Harmonic] : [read(drill, "mode")];
  return join(...modes.map((mode) => nameOption("custom_drill_modes", mode - PlayMode.Melodic)));
}

function nameDirection(drill: CustomDrill): string {
  // Scales have their own words for the directions, in the same order of rows, so the subtraction
  // below fits either list.
  const list = zavTasks[drill.type]?.subject === "Scale" ? "custom_drill_scale_directions" : "custom_drill_directions";
  return nameOption(list, read(drill, "direction") - Direction.Up);
}

const nameChordPosition = (drill: CustomDrill) =>
  nameOption("custom_drill_chord_positions", read(drill, "chordPositions") - ChordPosition.Close);

const nameMoves = (drill: CustomDrill) => nameOption("custom_drill_moves", read(drill, "moves") - DictationMoves.Easy);

/**
 * The key modes count from 0, so the value is already the row.
 */
const nameKeyMode = (drill: CustomDrill) => nameOption("custom_drill_key_modes", read(drill, "keyMode"));

function nameDensity(drill: CustomDrill): string {
  const density = read(drill, "chordDensity");
  // Three notes are the first row and four the second.
  return nameOption("custom_drill_chord_densities", density - ChordDensity.ThreeNotes);
}
