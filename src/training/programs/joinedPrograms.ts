import { normalizeShareCode } from "../../../protocol/shareCode";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramHelper } from "./CustomProgramHelper";

/** Also one that the user has left, until the server knows of that. */
export function findProgramByCode(helper: CustomProgramHelper, typedCode: string): CustomProgram | undefined {
  return helper
    .getCustomProgramUIDs()
    .map((uid) => helper.getCustomProgram(uid))
    .find((program) => program?.shareUID === normalizeShareCode(typedCode));
}

/**
 * Makes the next sync fetch the program anew, if it is here already. This also takes back a leaving that the server has
 * not heard of yet.
 */
export function markAsOutdated(helper: CustomProgramHelper, typedCode: string): void {
  const program = findProgramByCode(helper, typedCode);
  // The creator's own is up to date, and its changes must not look older than they are.
  if (!program || helper.getEditableProgram(program.uid)) return;
  program.version--;
  void helper.writeCustomProgramData(program.uid);
}
