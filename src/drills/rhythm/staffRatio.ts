import type { KIVDrillType } from "../../core/KIVDrillType";
import type { DrillConfig } from "./DrillConfig";
import { isATwoVoiceDrill } from "./rhythmDrillTypes";

/** The width of a drill's staff divided by its height. */
function getDefaultStaffRatio(type: KIVDrillType): number {
  return isATwoVoiceDrill(type) ? 3 : 4.12;
}

/** The same for a staff that has to hold many notes: it keeps its width and gets flatter. */
export function getStaffRatio(type: KIVDrillType, maxNumberOfNotes: number, falloutNote: boolean): number {
  const count = maxNumberOfNotes + (falloutNote ? 1 : 0);
  const roomyCount = isATwoVoiceDrill(type) ? 14 : 10;
  const ratio = getDefaultStaffRatio(type);
  // Clef and meter take the room of two notes.
  return count <= roomyCount ? ratio : (ratio * (count + 2)) / (roomyCount + 2);
}

export function getStaffRatioForConfig(type: KIVDrillType, config: DrillConfig): number {
  return getStaffRatio(type, config.getRealMaxNumberOfNotes(type), config.falloutNote);
}

/** By how much the marks on a flatter staff are smaller. */
export function getStaffFeedbackMultiplier(type: KIVDrillType, ratio: number): number {
  return getDefaultStaffRatio(type) / ratio;
}
