import type { CustomProgram } from "../../../drills/custom/CustomProgram";

/** Longer than a change is on its way when the server can be reached. */
const usualDelayMs = 15_000;

/** Marks the drills of an unsent program whose change is late: others may have played them since it was made. */
export function noteLateChanges(program: CustomProgram, nowMs: number): void {
  for (const drill of program.getAllDrills()) {
    const { scoringVersion } = drill;
    if (scoringVersion > program.syncedVersion && nowMs - scoringVersion > usualDelayMs) {
      drill.lateVersion = scoringVersion;
    }
  }
}
