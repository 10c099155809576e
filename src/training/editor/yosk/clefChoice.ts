import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { arrayEquals } from "../../../core/utils/lists";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { getAvailableClefs, getPositions } from "../../../drills/custom/customReadingDrill";
import { Clef } from "../../../music/pitch/Clef";
import type { ChoiceRules } from "../ChoiceRules";
import { noteChoice } from "./noteChoice";

export const editorClefs: readonly Clef[] = [
  Clef.TrebleClef,
  Clef.BassClef,
  Clef.AltoClef,
  Clef.TenorClef,
  Clef.SopranoClef,
  Clef.MezzoSopranoClef,
  Clef.BaritoneClef,
];

export const clefChoice: ChoiceRules<readonly Clef[]> = {
  read(drill, remembered) {
    // The very first drill starts with the treble clef. Later on, none at all is remembered as well.
    const hasMemory = Boolean(getAppDataStore(drill.app).getState().lastCustomDrillStrings[drill.type]);
    const clefs = drill.getPropertyArray("clefs") ?? (hasMemory ? getAvailableClefs(remembered) : [Clef.TrebleClef]);
    return editorClefs.filter((clef) => clefs.includes(clef));
  },
  findProblem: (clefs) => (clefs.length === 0 ? { key: "custom_drill_no_clef_selected" } : undefined),
  apply: writeClefs,
};

/** The notes of the other clefs go, and so do the key signatures of a drill that changes its clef. */
function writeClefs(clefs: readonly Clef[], drill: CustomDrill): void {
  // The focus is a place on the staff, and in another clef that is another note.
  if (!arrayEquals(clefs, getAvailableClefs(drill))) drill.deleteProperty("focusOn");
  drill.setProperty("clefs", clefs);
  if (clefs.length > 1) drill.deleteProperty("keySignatures");
  for (const clef of editorClefs) if (!clefs.includes(clef)) drill.deleteProperty(`notePositions_${clef}`);
}

/**
 * For a drill that is saved without going on to its notes: writes the clefs that have some already. Returns false, and
 * leaves the drill alone, when that would not be notes enough.
 */
export function writeClefsWithNotes(clefs: readonly Clef[], drill: CustomDrill): boolean {
  const kept = clefs.filter((clef) => getPositions(drill, clef).length > 0);
  if (noteChoice.findProblem(new Map(kept.map((clef) => [clef, getPositions(drill, clef)])), drill)) return false;
  writeClefs(kept, drill);
  return true;
}
