import { KeySignature } from "../../../music/pitch/KeySignature";
import type { ChoiceRules } from "../ChoiceRules";

/** C major is what a drill has when none of these is chosen. */
export const editorKeySignatures: readonly KeySignature[] = [
  KeySignature.GMajor,
  KeySignature.DMajor,
  KeySignature.AMajor,
  KeySignature.EMajor,
  KeySignature.BMajor,
  KeySignature.FSharpMajor,
  KeySignature.FMajor,
  KeySignature.BFlatMajor,
  KeySignature.EFlatMajor,
  KeySignature.AFlatMajor,
  KeySignature.DFlatMajor,
  KeySignature.GFlatMajor,
];

/** Only a new drill starts with the keys that were chosen last: in an existing one, having none is a choice too. */
export const createKeySignatureChoice = (isExisting: boolean): ChoiceRules<readonly KeySignature[]> => ({
  read(drill, remembered) {
    const recalled = isExisting ? undefined : remembered.getPropertyArray("keySignatures");
    // A key that does not exist has no button, and could never be taken out again.
    return [...new Set(drill.getPropertyArray("keySignatures") ?? recalled)].filter((key) => key in KeySignature);
  },
  findProblem: () => undefined,
  apply: (keys, into) => into.setProperty("keySignatures", keys),
});

/** Keeps the flat keys before the sharp ones, each by their number of accidentals. */
export function toggleKeySignature(keys: readonly KeySignature[], key: KeySignature): KeySignature[] {
  if (keys.includes(key)) return keys.filter((other) => other !== key);
  return [...keys, key].sort((one, other) => Math.sign(one) - Math.sign(other) || Math.abs(one) - Math.abs(other));
}
