import { AppId } from "../../../core/AppId";
import { getString } from "../../../core/texts/getString";
import { KeyModifier } from "../../../core/KeyboardShortcut";
import type { TextKey } from "../../../core/texts/TextKey";
import { capitalize } from "../../../core/utils/texts";
import type { DrillConfig } from "../../../drills/rhythm/DrillConfig";
import { NoteLength } from "../../../music/rhythm/NoteLength";
import { getRhythmInputWheelLayout } from "../../rhythmInput/getRhythmInputWheelLayout";
import { andSoOn, entry, press, type ShortcutEntry } from "./ShortcutEntry";

const { Alt, Ctrl } = KeyModifier;

/** A longer list is shortened, first by its tuplets and then by its rests. */
const maxListedItems = 12;

/** The last digit of the length, and for the thirty-second its first, since 2 is taken. */
const noteKeys: Readonly<Record<NoteLength, number>> = {
  [NoteLength.Whole]: 1,
  [NoteLength.Half]: 2,
  [NoteLength.Quarter]: 4,
  [NoteLength.Eighth]: 8,
  [NoteLength.Sixteenth]: 6,
  [NoteLength.ThirtySecond]: 3,
};

/** Lists the keys for everything on the rhythm wheel of a drill, or on a full wheel when there is no configuration. */
export function listRhythmShortcuts(config: DrillConfig | undefined): ShortcutEntry[] {
  const { notes, rests, tuplets, containsDot, containsDoubleDot, containsTie, numberOfItems } =
    getRhythmInputWheelLayout(config);
  const foldTuplets = numberOfItems > maxListedItems && tuplets.length > 1;
  const itemsLeft = foldTuplets ? numberOfItems - (tuplets.length - 1) : numberOfItems;
  const foldRests = itemsLeft > maxListedItems && rests.length > 1;

  // Every number once: 5:4 and 5:6 share a key.
  const tupletNumbers = [...new Set(tuplets.map(({ firstNumber }) => firstNumber))].toSorted(ascending);
  const restLengths = rests.toSorted(ascending);
  return [
    ...notes.map((length) => entry(musicItem(`note_value_1_${length}`), press(noteKeys[length]))),
    ...(foldRests
      ? [entry(musicItem("rest_plural"), press(1, Alt), press(2, Alt), andSoOn)]
      : restLengths.map((length) => entry(musicItem(`note_value_1_${length}R`), press(noteKeys[length], Alt)))),
    ...(foldTuplets
      ? [entry(musicItem("tuplet_plural"), press(2, Ctrl), press(3, Ctrl), andSoOn)]
      : tupletNumbers.map((number) => entry(musicItem(`tuplet_${number}`), press(number, Ctrl)))),
    ...(containsDot ? [entry(musicItem("dot"), press("."))] : []),
    ...(containsDoubleDot ? [entry(musicItem("double_dot"), press(".", Alt))] : []),
    ...(containsTie ? [entry(musicItem("tie"), press("Enter"))] : []),
  ];
}

const ascending = (one: number, other: number) => one - other;

const musicItem = (key: TextKey<"music_items">) => capitalize(getString(key, "music_items", AppId.KIV));
