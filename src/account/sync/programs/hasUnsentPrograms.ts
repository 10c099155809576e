import type { AppId } from "../../../core/AppId";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import { hasUnsentOrder } from "./syncOrder";

/** Whether the server has yet to hear of a program, an edit, a deletion, a result, a reset or the order. */
export async function hasUnsentPrograms(app: AppId): Promise<boolean> {
  const helper = getCustomProgramHelper(app);
  await helper.whenRead();
  const isUnsent = (uid: string) => helper.getCustomProgram(uid)?.hasUnsentChanges();
  return hasUnsentOrder(app) || helper.getCustomProgramUIDs().some(isUnsent);
}
