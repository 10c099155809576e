import { useLocation } from "react-router";
import { MenuAction } from "../../core/menuActions";
import { menuActionShortcuts } from "../contextMenu/menuActionShortcuts";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useKeyboardShortcut } from "../keyboard/useKeyboardShortcut";
import { useTexts } from "../useTexts";
import { HeaderButton } from "./HeaderButton";
import { RefreshIcon } from "./headerIcons";

/** Starts the screen over. It stands in the place of the refresh button where that is what refreshing means. */
export function ReloadScreenButton({ tooltip }: { tooltip?: string }) {
  const { getString } = useTexts();
  const { pathname } = useLocation();
  const navigate = useAppNavigate();
  const reload = () => {
    // A new entry in the history, even at the same path, is a new screen to everything that keeps its state by place.
    navigate(pathname, { replace: true });
    return true;
  };
  useKeyboardShortcut(menuActionShortcuts[MenuAction.Refresh], reload);
  return (
    <HeaderButton tooltip={tooltip ?? getString("menu_refresh", "menu")} onClick={reload}>
      <RefreshIcon />
    </HeaderButton>
  );
}
