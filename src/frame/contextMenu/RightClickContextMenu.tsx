import Fade from "@mui/material/Fade";
import Menu from "@mui/material/Menu";
import type { MouseEvent } from "react";
import { ContextMenuItems } from "./ContextMenuItems";
import { useContextMenu } from "./useContextMenu";

const fadeMs = 100;

export const rightClickContextMenu = "rightClickContextMenu";

export function RightClickContextMenu() {
  const [position, , close] = useContextMenu(rightClickContextMenu);
  const closeInstead = (event: MouseEvent) => {
    event.preventDefault();
    close();
  };
  return (
    <Menu
      open={position !== undefined}
      onClose={close}
      onContextMenu={closeInstead}
      anchorReference="anchorPosition"
      anchorPosition={position && { left: position.mouseX, top: position.mouseY }}
      slots={{ transition: Fade }}
      transitionDuration={fadeMs}
      // A key can lead to another screen under the open menu, and that screen takes the focus.
      disableEnforceFocus
    >
      <ContextMenuItems closeContextMenu={close} />
    </Menu>
  );
}
