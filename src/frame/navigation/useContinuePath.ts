import { useStore } from "zustand";
import { AppHelper } from "../../app/AppHelper";
import type { AppId } from "../../core/AppId";
import type { AppSection } from "../../core/AppSection";
import { AppUtils } from "../../core/AppUtils";

/** The path at which the user can go on where they last practised; undefined before the first drill. */
export function useContinuePath(app: AppId, homeSections: readonly AppSection[]): string | undefined {
  const store = AppHelper.getAppDataStore(app);
  const lastDrill = useStore(store, (state) => state.lastDrill);
  const lastCustomProgramDrill = useStore(store, (state) => state.lastCustomProgramDrill);
  const path = AppHelper.getLastDrillPath(app, lastDrill, lastCustomProgramDrill, homeSections);
  return path && AppUtils.getPath(app, path);
}
