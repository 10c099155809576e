import type { ErrorRecord } from "../../../core/errors/ErrorRecord";
import { ErrorType } from "../../../core/errors/ErrorType";
import { KeySignature } from "../../../music/pitch/KeySignature";
import type { NoteReadingDrillConfig } from "./NoteReadingDrillConfig";

export const invalidConfiguration = "Invalid drill configuration";

/** Why a drill cannot be played, if it cannot. Only custom drills that the editor has not made have such a reason. */
export function findConfigError(config: NoteReadingDrillConfig): ErrorRecord | undefined {
  const { multipleClefs, multipleKeySignatures, availableKeySignatures, availableNotes } = config;
  const error = (fatal: boolean, thrownError: string) => ({ type: ErrorType.General, fatal, thrownError });
  if (multipleClefs && multipleKeySignatures) {
    return error(true, "Can't have both multiple clefs and multiple key signatures.");
  }
  if (multipleClefs && availableKeySignatures[0] !== KeySignature.CMajor) {
    return error(true, "Can't have a key signature other than C major and multiple clefs.");
  }
  const pools = [...availableNotes.values()];
  return pools.length === 0 || pools.some((pool) => pool.length === 0) ? error(false, invalidConfiguration) : undefined;
}
