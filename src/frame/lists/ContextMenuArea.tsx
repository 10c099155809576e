import Divider from "@mui/material/Divider";
import Fade from "@mui/material/Fade";
import Menu from "@mui/material/Menu";
import { useState, type MouseEvent, type ReactNode } from "react";
import { MenuAction } from "../../core/menuActions";
import { ContextMenuItem } from "../contextMenu/ContextMenuItem";
import { getMenuActionLabel } from "../contextMenu/menuActionLabels";
import { getMenuActionShortcutString } from "../contextMenu/menuActionShortcuts";
import { useTexts } from "../useTexts";
import type { CardActions } from "./CardActions";

const fadeMs = 100;

interface ContextMenuAreaProps {
  uid: string;
  /** Otherwise a right click opens the menu of the screen. */
  enabled: boolean;
  actions: CardActions;
  canCut: boolean;
  canPaste: boolean;
  children: ReactNode;
}

/** Gives a card its own menu, and the id by which the selection finds it on the page. */
export function ContextMenuArea({ uid, enabled, actions, canCut, canPaste, children }: ContextMenuAreaProps) {
  const { getString } = useTexts();
  const [position, setPosition] = useState<{ left: number; top: number }>();
  const close = () => setPosition(undefined);
  const toggle = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    // The open menu covers the window, and its right clicks arrive here too.
    if (position) return close();
    setPosition({ left: event.clientX, top: event.clientY });
    actions.rightClick(uid);
  };
  const item = (action: MenuAction, run: () => void) => (
    <ContextMenuItem
      uid={action}
      string={getMenuActionLabel(action, getString)}
      shortcutString={getMenuActionShortcutString(action)}
      closeContextMenu={close}
      actionCallback={run}
    />
  );
  return (
    <div id={uid} onContextMenu={enabled ? toggle : undefined}>
      {children}
      {position && (
        <Menu
          open
          onClose={close}
          anchorReference="anchorPosition"
          anchorPosition={position}
          slots={{ transition: Fade }}
          transitionDuration={fadeMs}
        >
          {item(MenuAction.SelectAll, () => actions.selectAll())}
          <Divider component="li" />
          {canCut && item(MenuAction.Cut, () => actions.run("cut", uid))}
          {item(MenuAction.Copy, () => actions.run("copy", uid))}
          {canPaste && item(MenuAction.Paste, () => actions.paste(uid))}
        </Menu>
      )}
    </div>
  );
}
