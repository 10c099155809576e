import { listRange } from "../../../core/utils/listNumbers";
import { getAvailableClefs, getPositions } from "../../../drills/custom/customReadingDrill";
import { highestPosition, lowestPosition } from "../../../drills/yosk/configs/customDrills";
import type { Clef } from "../../../music/pitch/Clef";
import type { ChoiceRules } from "../ChoiceRules";

/** For each clef of a drill, in its order, the chosen lines and spaces from low to high. */
type NoteChoice = ReadonlyMap<Clef, readonly number[]>;

/** Below the staff, on it, and on the ledger lines above it. */
export const editorPositionRows = {
  low: listRange(lowestPosition, -1),
  middle: listRange(0, 9),
  high: listRange(10, highestPosition),
};

const editorPositions = Object.values(editorPositionRows).flat();

export const noteChoice: ChoiceRules<NoteChoice> = {
  read(drill, remembered) {
    const readPositions = (clef: Clef) => {
      const positions = getPositions(getPositions(drill, clef).length > 0 ? drill : remembered, clef);
      return editorPositions.filter((position) => positions.includes(position));
    };
    return new Map(getAvailableClefs(drill).map((clef) => [clef, readPositions(clef)]));
  },
  findProblem(notes) {
    const lists = [...notes.values()];
    if (lists.flat().length < 2) return { key: "custom_drill_not_enough_notes_selected" };
    if (lists.some((list) => list.length === 0)) return { key: "custom_drill_not_enough_notes_per_clef_selected" };
    return undefined;
  },
  apply(notes, into) {
    for (const [clef, positions] of notes) {
      // A clef that has been emptied keeps the notes that it had: the drill may be saved on the way back.
      if (positions.length > 0) into.setProperty(`notePositions_${clef}`, positions);
    }
  },
};

/** Chooses exactly the `selected` positions of a row. The other rows stay. */
export function chooseInRow(
  notes: NoteChoice,
  clef: Clef,
  row: readonly number[],
  selected: readonly number[],
): NoteChoice {
  const isChosen = (position: number) => (row.includes(position) ? selected : notes.get(clef)!).includes(position);
  return new Map(notes).set(clef, editorPositions.filter(isChosen));
}

export const hasAllNotes = (notes: NoteChoice, clef: Clef): boolean =>
  notes.get(clef)!.length === editorPositions.length;

export function toggleAllNotes(notes: NoteChoice, clef: Clef): NoteChoice {
  return new Map(notes).set(clef, hasAllNotes(notes, clef) ? [] : editorPositions);
}
