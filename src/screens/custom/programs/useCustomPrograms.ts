import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";
import type { CustomProgramHelper } from "../../../training/programs/CustomProgramHelper";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";

/**
 * The app's store of programs. Redraws whenever programs, results or their order change, whoever changes them. Records
 * change in place, so what is memoised has to depend on their `version` or their fields, not on the records.
 */
export function useCustomPrograms(app: AppId): CustomProgramHelper {
  useStore(TransientStore, (state) => state[app].customProgramsChanges);
  return getCustomProgramHelper(app);
}
