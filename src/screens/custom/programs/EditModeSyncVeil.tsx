import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { isSyncingFullData } from "../../../core/stores/syncMarks";
import { TransientStore } from "../../../core/stores/TransientStore";
import { useTexts } from "../../../frame/useTexts";
import { useEditMode } from "./useEditMode";
import { WaitingScreen } from "./WaitingScreen";

export function useIsVeiled(app: AppId): boolean {
  const isSyncing = useStore(
    TransientStore,
    ({ apiHelperStatus: status }) => status.isAwaited && isSyncingFullData(status),
  );
  return useEditMode(app) && isSyncing;
}

/** Shows that the sync which the user has asked for is running, and may be about to replace the list that they edit. */
export function EditModeSyncVeil({ app }: { app: AppId }) {
  const { getString } = useTexts(app);
  return useIsVeiled(app) && <WaitingScreen text={getString("syncing_data_please_wait", "dialogs")} />;
}
