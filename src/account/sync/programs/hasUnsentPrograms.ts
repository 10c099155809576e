import type { AppId } from "../../../core/AppId";
import { CustomProgram } from "../../../drills/custom/CustomProgram";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import { hasUnsentOrder } from "./syncOrder";

/** Whether the server has yet to hear of a program, an edit, a deletion, a result, a reset or the order. */
export async function hasUnsentPrograms(app: AppId): Promise<boolean> {
  const helper = getCustomProgramHelper(app);
  await helper.whenRead();
  const programs = helper.getCustomProgramUIDs().flatMap((uid) => helper.getCustomProgram(uid) ?? []);
  const isUnsent = ({ version, syncedVersion, scoresSyncId }: CustomProgram) =>
    version !== syncedVersion || scoresSyncId === CustomProgram.NEED_TO_SYNC;
  return hasUnsentOrder(app) || programs.some(isUnsent);
}
