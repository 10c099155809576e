import { useStore } from "zustand";
import { getLastDrillPath } from "../../app/getLastDrillPath";
import type { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { TransientStore } from "../../core/stores/TransientStore";
import type { HomeSection } from "./useHomeSections";

/** The path at which the user can go on where they last practised; undefined before the first drill. */
export function useContinuePath(app: AppId, homeSections: readonly HomeSection[]): string | undefined {
  const store = getAppDataStore(app);
  const lastDrill = useStore(store, (state) => state.lastDrill);
  const lastCustomProgramDrill = useStore(store, (state) => state.lastCustomProgramDrill);
  // The way into a program depends on its chapters and on the results in them.
  useStore(TransientStore, (state) => lastCustomProgramDrill && state[app].customProgramsChanges);
  const ownSections = homeSections.filter((section) => typeof section === "string");
  const path = getLastDrillPath(app, lastDrill, lastCustomProgramDrill, ownSections);
  return path && getPath(app, path);
}
