/*
 * Turns the possible answers of a drill into lines for the list of shortcuts. Each exported list
 * function takes one kind of answer and pairs its names with key strings from press. Digits serve
 * intervals, chords, scales and degrees alike, and modifiers separate what would otherwise share a
 * digit. Long or regular series are cut to a few examples that end in andSoOn. Where nothing is to
 * be chosen the result is an empty list.
 */
import { AppId } from "../../../core/AppId";
import { getString } from "../../../core/texts/getString";
import { KeyModifier } from "../../../core/KeyboardShortcut";
import { NoteNaming } from "../../../core/choices/NoteNaming";
import { buildStringForDisplay } from "../../../core/texts/displayMarkup";
import type { TextKey } from "../../../core/texts/TextKey";
import { capitalize } from "../../../core/utils/texts";
import { Alteration } from "../../../music/pitch/Alteration";
import type { Chord } from "../../../music/pitch/Chord";
import { listDegreeMarkup } from "../../../music/pitch/chordMarkup";
import { Interval } from "../../../music/pitch/Interval";
import { IntervalQuality } from "../../../music/pitch/IntervalQuality";
import { KeyMode } from "../../../music/pitch/KeyMode";
import { MusicItemNames } from "../../../music/pitch/MusicItemNames";
import { Note } from "../../../music/pitch/Note";
import { allLetters, NoteName } from "../../../music/pitch/NoteName";
import type { Scale } from "../../../music/pitch/Scale";
import { andSoOn, entry, press, type ShortcutEntry } from "./ShortcutEntry";

const { Alt, Ctrl, Shift } = KeyModifier;

/** The notes on their keys, then the keys that alter them. */
export function listNoteShortcuts(app: AppId, naming: NoteNaming, alterationModifier: boolean): ShortcutEntry[][] {
  return [
    allLetters.map((letter) =>
      entry(Note.getName(letter, Alteration.Natural, 0, naming, false), press(getNoteKey(letter, naming))),
    ),
    listAlterationShortcuts(app, naming, alterationModifier),
  ];
}

/** In German, Polish and Norwegian "B" is the name of B flat, and "H" that of B. So are the keys "b" and "h". */
export const callsBFlatB = (naming: NoteNaming): boolean =>
  naming === NoteNaming.German || naming === NoteNaming.GermanFull;

/**
 * NoteName[letter] is the reverse lookup of the enum, from value to name. Only B departs from it,
 * and only in the German namings.
 */
export const getNoteKey = (letter: NoteName, naming: NoteNaming): string =>
  letter === NoteName.B && callsBFlatB(naming) ? "h" : NoteName[letter];

function listAlterationShortcuts(app: AppId, naming: NoteNaming, alterationModifier: boolean): ShortcutEntry[] {
  const sign = buildStringForDisplay;
  const nameOfBFlat = sign(Note.getName(NoteName.B, Alteration.Flat, 0, naming, false, "[[", "]]"));
  // There the row of letters has H in place of B, so the key "b" is free and needs a line of its
  // own.
  const bFlat = callsBFlatB(naming) ? [entry(nameOfBFlat, press("b"))] : [];
  // Here an alteration has its own key and Shift turns sharps into flats; alterationModifier plays
  // no part.
  if (app === AppId.ZAV) {
    return [
      entry(sign("[[#]]"), press("s")),
      entry(sign("[[b]]"), press("s", Shift)),
      entry(sign("[[##]]"), press("x")),
      entry(sign("[[bb]]"), press("x", Shift)),
      ...bFlat,
    ];
  }
  // Shift goes with the letter of the note, so two examples stand for all. Without the modifier
  // the group is empty, and B flat is left out too.
  return alterationModifier
    ? [entry(sign("[[#]] / [[b]]"), press("c", Shift), press("d", Shift), andSoOn), ...bFlat]
    : [];
}

/**
 * Perfect and major can share the plain digit because no interval number has both qualities. A
 * fifth is 5 when perfect, Ctrl with 5 when augmented, and Ctrl and Alt with 5 when diminished.
 */
export const intervalModifiers: Readonly<Record<IntervalQuality, readonly KeyModifier[]>> = {
  [IntervalQuality.Perfect]: [],
  [IntervalQuality.Major]: [],
  [IntervalQuality.Minor]: [Alt],
  [IntervalQuality.Augmented]: [Ctrl],
  [IntervalQuality.Diminished]: [Ctrl, Alt],
};

/** More intervals than this are shown by a few examples. */
const maxListedIntervals = 12;
/**
 * Each string becomes one line, and each line shows another combination of modifiers: none, Alt,
 * Ctrl, and Ctrl with Alt.
 */
const exampleIntervals = ["M2 M3 P4", "m2 m3", "A4", "d5"];

export function listIntervalShortcuts(intervals: readonly Interval[]): ShortcutEntry[] {
  const nameOf = (interval: Interval) => MusicItemNames.getIntervalMarkup(interval);
  // getNumber counts from zero, so a second gives 1 and is entered with 2; a minor second is Alt
  // with 2.
  const keyOf = (interval: Interval) => press(interval.getNumber() + 1, ...intervalModifiers[interval.getQuality()]);
  // Twelve intervals are still listed one by one; thirteen give the four example lines.
  if (intervals.length <= maxListedIntervals)
    return intervals.map((interval) => entry(nameOf(interval), keyOf(interval)));
  return exampleIntervals.map((names) => {
    const examples = Interval.parseList(names);
    return entry([...examples.map(nameOf), andSoOn].join(", "), ...examples.map(keyOf), andSoOn);
  });
}

export function listChordShortcuts(chords: readonly Chord[], withInversions: boolean): ShortcutEntry[] {
  if (chords.length === 0) return [];
  // With a single chord there is nothing else to choose, so its inversions have the plain digits.
  if (chords.length === 1) return withInversions ? [listInversionShortcuts()] : [];
  // The plain digits now choose the chord, so the inversions move to Ctrl.
  return [listPlaces("chords", chords.length), ...(withInversions ? [listInversionShortcuts(Ctrl)] : [])];
}

export function listScaleShortcuts(scales: readonly Scale[]): ShortcutEntry[] {
  return scales.length > 0 ? [listPlaces("scales", scales.length)] : [];
}

/** In the order of the degrees. Minor keys have two fifth and two seventh degrees: the one with Alt comes first. */
export const degreeKeys: Readonly<Record<KeyMode, readonly (readonly [number, ...KeyModifier[]])[]>> = {
  [KeyMode.Major]: [[1], [2], [3], [4], [5], [6], [7]],
  [KeyMode.Minor]: [[1], [2], [3], [4], [5, Alt], [5], [6], [7, Alt], [7]],
};

export function listDegreeShortcuts(mode: KeyMode, isSeventhChord: boolean, withInversions: boolean): ShortcutEntry[] {
  // Names and keys are matched by index, so degreeKeys must have a row for every name in the same
  // order. In minor, index 4 is the fifth degree with Alt and index 5 the plain 5.
  const degrees = listDegreeMarkup(mode, isSeventhChord).map((name, degree) =>
    entry(buildStringForDisplay(name), press(...degreeKeys[mode][degree]!)),
  );
  return withInversions ? [...degrees, listInversionShortcuts(Ctrl)] : degrees;
}

function listInversionShortcuts(...modifiers: readonly KeyModifier[]): ShortcutEntry {
  return entry(musicItem("inversions"), press(0, ...modifiers), press(1, ...modifiers), andSoOn);
}

/** The digits choose by place in the wheel or list; Alt begins a second row of them. */
function listPlaces(key: TextKey<"music_items">, count: number): ShortcutEntry {
  // Up to 11 places the line reads 1, 2 and so on. From 12 it continues with 0, Alt with 1, and so
  // on.
  const secondRow = count > 11 ? [press(0), press(1, Alt), andSoOn] : [];
  return entry(musicItem(key), press(1), press(2), andSoOn, ...secondRow);
}

const musicItem = (key: TextKey<"music_items">) => capitalize(getString(key, "music_items"));
