import Divider from "@mui/material/Divider";
import { useEffect, useEffectEvent } from "react";
import { useLocation } from "react-router";
import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { getCurrentAppFromPathname } from "../../core/appPaths";
import { CloudSyncStatus } from "../../core/CloudSyncStatus";
import { MenuAction } from "../../core/menuActions";
import { TransientStore } from "../../core/stores/TransientStore";
import { isActionBound } from "./boundActions";
import { ContextMenuItem } from "./ContextMenuItem";
import { MenuActionCallbacks } from "./MenuActionCallbacks";
import { menuActionDefaults } from "./menuActionDefaults";
import { getMenuActionLabel } from "./menuActionLabels";
import { menuActionOrder } from "./menuActionOrder";
import { getMenuActionShortcutString } from "./menuActionShortcuts";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useTexts } from "../useTexts";

/** The entries of the screen's menu, whether a right click or the header's button has opened it. */
export function ContextMenuItems({ closeContextMenu }: { closeContextMenu: () => void }) {
  const { getString } = useTexts();
  const location = useLocation();
  const { pathname } = location;
  const navigate = useAppNavigate();
  const configuration = useStore(TransientStore, (state) => state.contextMenuConfiguration);
  const app = getCurrentAppFromPathname(pathname, undefined);
  const labelApp = app ?? AppId.ZAV;
  const isSyncing = useStore(
    TransientStore,
    (state) => state[labelApp].cloudSyncStatus === CloudSyncStatus.SyncInProgress,
  );

  const close = useEffectEvent(closeContextMenu);
  // A key can lead to another screen under the open menu, whose entries are those of the screen before. An address that
  // does not exist takes the whole frame away, and the menu would be open again when the frame returns.
  useEffect(() => () => close(), [location]);

  const isShown = (action: MenuAction): boolean => {
    const options = configuration[action];
    if (!options) return false;
    return options.visible ?? menuActionDefaults[action]?.isVisible?.({ app, pathname }) ?? true;
  };
  // In a drill the key of this action starts it over.
  const hasItsKey = (action: MenuAction) => action !== MenuAction.Refresh || isActionBound(action);
  const run = (action: MenuAction): void => {
    if (MenuActionCallbacks.onAction(action)) return;
    const callback = configuration[action]?.callback;
    if (callback) callback();
    else menuActionDefaults[action]?.run?.(navigate, app);
  };

  const groups = menuActionOrder.map((group) => group.filter(isShown)).filter((group) => group.length > 0);
  return groups.flatMap((group, place) => [
    place > 0 && <Divider key={`divider-${place}`} component="li" />,
    ...group.map((action) => (
      <ContextMenuItem
        key={action}
        uid={action}
        string={getMenuActionLabel(action, getString, labelApp)}
        shortcutString={hasItsKey(action) ? getMenuActionShortcutString(action) : ""}
        disabled={configuration[action]?.disabled ?? (action === MenuAction.Refresh && isSyncing)}
        closeContextMenu={closeContextMenu}
        actionCallback={() => run(action)}
      />
    )),
  ]);
}
