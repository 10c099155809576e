import type { AppId } from "../../../../core/AppId";
import type { ListMode } from "../../../../frame/lists/EditableCard";
import { useCustomPrograms } from "../useCustomPrograms";
import { useEditMode } from "../useEditMode";

/** Anybody can switch edit mode on, but it lets only the creator change a program and pass its locks. */
export function useListMode(app: AppId, programUid: string): ListMode {
  const helper = useCustomPrograms(app);
  if (!useEditMode(app)) return "open";
  return helper.getEditableProgram(programUid) ? "change" : "copy";
}
