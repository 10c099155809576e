import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";

/** Whether a chapter opens only when the one before it is done: in Zavelin, unless its user wants it otherwise. */
export function useIsProgressionLocked(app: AppId): boolean {
  const isFree = useStore(SettingsStore, (state) => state[AppId.ZAV].freeProgression);
  return app === AppId.ZAV && !isFree;
}
