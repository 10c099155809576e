import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { isSyncingFullData } from "../../../core/stores/syncMarks";
import { TransientStore } from "../../../core/stores/TransientStore";
import { useTexts } from "../../../frame/useTexts";
import { useEditMode } from "./useEditMode";
import { WaitingScreen } from "./WaitingScreen";

export function useIsVeiled(app: AppId): boolean {
  const isSyncing = useStore(TransientStore, (state) => isSyncingFullData(state.apiHelperStatus));
  return useEditMode(app) && isSyncing;
}

/** Keeps the user from editing a list that a running sync may be about to replace. */
export function EditModeSyncVeil({ app }: { app: AppId }) {
  const { getString } = useTexts(app);
  return useIsVeiled(app) && <WaitingScreen text={getString("syncing_data_please_wait", "dialogs")} />;
}
