import Fade from "@mui/material/Fade";
import Menu from "@mui/material/Menu";
import { useState } from "react";
import { ContextMenuItems } from "../contextMenu/ContextMenuItems";
import { keepRightClick } from "../contextMenu/keepRightClick";
import { useTexts } from "../useTexts";
import { HeaderButton } from "./HeaderButton";
import { MoreIcon } from "./headerIcons";

/** The screen's context menu for those who look for it in the header. */
export function OverflowMenuButton() {
  const { getString } = useTexts();
  const [anchor, setAnchor] = useState<HTMLElement>();
  const close = () => setAnchor(undefined);
  return (
    <>
      <HeaderButton tooltip={getString("more_actions", "web")} onClick={(event) => setAnchor(event.currentTarget)}>
        <MoreIcon />
      </HeaderButton>
      <Menu
        anchorEl={anchor}
        open={anchor !== undefined}
        onClose={close}
        onContextMenu={keepRightClick}
        anchorOrigin={{ vertical: 45, horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
        slots={{ transition: Fade }}
        transitionDuration={100}
        // A key can lead to another screen under the open menu, and that screen takes the focus.
        disableEnforceFocus
      >
        <ContextMenuItems closeContextMenu={close} />
      </Menu>
    </>
  );
}
