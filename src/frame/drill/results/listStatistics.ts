import { AppId } from "../../../core/AppId";
import { buildStringForDisplay, closingAlterationTag, openingAlterationTag } from "../../../core/texts/displayMarkup";
import { getString } from "../../../core/texts/getString";
import type { NoteNaming } from "../../../core/choices/NoteNaming";
import { capitalize } from "../../../core/utils/texts";
import type { ClefStatistics, NoteStatistics } from "../../../drills/run/ClefStatistics";
import type { DrillItemStatistics, Split } from "../../../drills/run/DrillItemStatistics";
import { getClefName } from "../../../drills/yosk/readingSubjects";
import type { Clef } from "../../../music/pitch/Clef";
import { ClefPositions } from "../../../music/pitch/ClefPositions";
import { MusicItemNames } from "../../../music/pitch/MusicItemNames";
import { Note } from "../../../music/pitch/Note";

export interface Counter {
  readonly right: number;
  readonly wrong: number;
}

/** Counts how often something that was asked was answered rightly. */
export interface StatisticsRow {
  /** With markup. */
  readonly label: string;
  /** Absent for the half of a pair that was never asked. */
  readonly counter?: Counter;
}

export interface StatisticsItem extends StatisticsRow {
  readonly subRows: readonly StatisticsRow[];
}

const bySortOrder = (one: { sortOrder: number }, other: { sortOrder: number }) => one.sortOrder - other.sortOrder;

/** For the ear-training app: how every interval, chord, scale or degree went, and where it makes a difference. */
export function listItemStatistics(items: Readonly<Record<string, DrillItemStatistics>>): StatisticsItem[] {
  return Object.values(items)
    .toSorted(bySortOrder)
    .map((item) => ({
      label: buildStringForDisplay(item.name),
      counter: item,
      subRows: [...listPair(item, "melodic", "harmonic"), ...listPair(item, "asc", "desc"), ...listInversions(item)],
    }));
}

const pairKeys = {
  melodic: "drill_results_details_items_melodic",
  harmonic: "drill_results_details_items_harmonic",
  asc: "drill_results_details_items_ascending",
  desc: "drill_results_details_items_descending",
} as const;

/** Half a pair shows the other half as well: that it was never asked says something, too. */
function listPair(item: DrillItemStatistics, ...pair: readonly (keyof typeof pairKeys)[]): StatisticsRow[] {
  const rows = pair.map((split) => ({
    label: getString(pairKeys[split], "drill_results"),
    counter: getSplitCounter(item, split),
  }));
  return rows.some(({ counter }) => counter) ? rows : [];
}

function listInversions(item: DrillItemStatistics): StatisticsRow[] {
  return ([0, 1, 2, 3] as const)
    .map((inversion) => ({
      label: MusicItemNames.getChordInversionName(inversion, true),
      counter: getSplitCounter(item, `${inversion}`),
    }))
    .filter(({ counter }) => counter);
}

function getSplitCounter(item: DrillItemStatistics, split: Split): Counter | undefined {
  const right = item[`${split}_right`];
  const wrong = item[`${split}_wrong`];
  return right === undefined && wrong === undefined ? undefined : { right: right ?? 0, wrong: wrong ?? 0 };
}

/** For the reading app: how every note went, by clef when there were several. */
export function listClefStatistics(
  clefs: Readonly<Record<number, ClefStatistics>>,
  naming: NoteNaming,
): StatisticsItem[] {
  const items = Object.values(clefs)
    .toSorted(bySortOrder)
    .map((item) => ({
      label: capitalize(getClefName(item.clef)),
      counter: item,
      subRows: Object.values(item.notes)
        .toSorted(bySortOrder)
        .map((note) => ({ label: describeNote(item.clef, note, naming), counter: note })),
    }));
  const [only, ...others] = items;
  return only && others.length === 0 ? only.subRows.map((row) => ({ ...row, subRows: [] })) : items;
}

/** "C4 (first ledger line)" would be too long: only the places on the staff itself are named. */
function describeNote(clef: Clef, { note, alteration, octave }: NoteStatistics, naming: NoteNaming): string {
  const name = Note.getName(note, alteration, octave, naming, true, openingAlterationTag, closingAlterationTag);
  const position = ClefPositions.getPositionOf(clef, note, octave);
  const place =
    position >= 0 && position <= 8 ? getString(`note_position_${position}`, "note_positions", AppId.YOSK) : "";
  return buildStringForDisplay(name) + (place && ` (${place})`);
}
