import { KeySignature } from "../../../music/pitch/KeySignature";
import type { NoteReadingDrillConfig } from "./NoteReadingDrillConfig";

export const invalidConfiguration = "Invalid drill configuration";

/** Why a drill cannot be played, if it cannot. Only custom drills that the editor has not made have such a reason. */
export function findConfigError(config: NoteReadingDrillConfig): string | undefined {
  const { multipleClefs, multipleKeySignatures, availableKeySignatures, availableNotes } = config;
  if (multipleClefs && multipleKeySignatures) return "Can't have both multiple clefs and multiple key signatures.";
  if (multipleClefs && availableKeySignatures[0] !== KeySignature.CMajor) {
    return "Can't have a key signature other than C major and multiple clefs.";
  }
  const pools = [...availableNotes.values()];
  return pools.length === 0 || pools.some((pool) => pool.length === 0) ? invalidConfiguration : undefined;
}
