import MenuItem from "@mui/material/MenuItem";
import "./ContextMenuItem.css";

/** Lets the menu begin to close, so that what the action shows does not come up beneath it. */
const closingMs = 20;

interface ContextMenuItemProps {
  uid: string;
  string: string;
  shortcutString: string;
  disabled?: boolean;
  closeContextMenu: () => void;
  actionCallback: () => void;
}

export function ContextMenuItem(props: ContextMenuItemProps) {
  const { uid, string, shortcutString, disabled, closeContextMenu, actionCallback } = props;
  const onClick = () => {
    closeContextMenu();
    setTimeout(actionCallback, closingMs);
  };
  return (
    <MenuItem id={uid} className="ContextMenuItem" disabled={disabled} onClick={onClick}>
      <span>{string}</span>
      {shortcutString && <span className="ContextMenuItem__Shortcut">{shortcutString}</span>}
    </MenuItem>
  );
}
