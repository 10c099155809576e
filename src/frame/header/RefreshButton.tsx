import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { CloudSyncStatus } from "../../core/CloudSyncStatus";
import { MenuAction } from "../../core/menuActions";
import { TransientStore } from "../../core/stores/TransientStore";
import { LoadingIcon } from "../icons/LoadingIcon";
import { useBoundAction } from "../contextMenu/boundActions";
import { menuActionShortcuts } from "../contextMenu/menuActionShortcuts";
import { refreshData } from "../navigation/refreshData";
import { useKeyboardShortcut } from "../keyboard/useKeyboardShortcut";
import { useTexts } from "../useTexts";
import { HeaderButton } from "./HeaderButton";
import { RefreshIcon } from "./headerIcons";

/** Fetches what is new, and shows while that goes on; `app` is absent on screens that belong to none. */
export function RefreshButton({ app }: { app?: AppId }) {
  const { getString } = useTexts();
  const isSyncing = useStore(
    TransientStore,
    (state) =>
      state.apiHelperStatus.isSyncingData ||
      (app !== undefined && state[app].cloudSyncStatus === CloudSyncStatus.SyncInProgress),
  );
  useBoundAction(MenuAction.Refresh);
  useKeyboardShortcut(menuActionShortcuts[MenuAction.Refresh], () => {
    refreshData(app);
    return true;
  });
  return (
    <HeaderButton
      tooltip={isSyncing ? getString("cloud_sync_in_progress", "dialogs") : getString("menu_refresh", "menu")}
      onClick={() => refreshData(app)}
    >
      {isSyncing ? <LoadingIcon width={18} height={18} strokeWidth={4} /> : <RefreshIcon />}
    </HeaderButton>
  );
}
