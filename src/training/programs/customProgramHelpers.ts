import type { AppId } from "../../core/AppId";
import { setClipBoard } from "./clipBoard";
import { CustomProgramHelper } from "./CustomProgramHelper";
import { setEditMode } from "./editMode";
import { deleteAllProgramRows } from "./programRows";

const helpers: Partial<Record<AppId, CustomProgramHelper>> = {};

/** The app's store of programs. It is made, and begins to read, when it is first asked for, unless `create` is false. */
export function getCustomProgramHelper(app: AppId): CustomProgramHelper;
export function getCustomProgramHelper(app: AppId, create: false): CustomProgramHelper | undefined;
export function getCustomProgramHelper(app: AppId, create = true): CustomProgramHelper | undefined {
  return create ? (helpers[app] ??= new CustomProgramHelper(app)) : helpers[app];
}

/** Leaves nothing of the user's programs on this machine. The app's data has to be cleared first. */
export function clearCustomProgramsLocalData(app: AppId): Promise<void> {
  setClipBoard(app, undefined);
  setEditMode(app, false);
  return helpers[app]?.clear() ?? deleteAllProgramRows(app);
}
