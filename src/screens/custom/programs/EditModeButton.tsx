import { switchEditMode } from "../../../app/switches";
import type { AppId } from "../../../core/AppId";
import { MenuAction } from "../../../core/menuActions";
import { menuActionShortcuts } from "../../../frame/contextMenu/menuActionShortcuts";
import { isDialogOpen } from "../../../frame/dialogs/isDialogOpen";
import { HeaderButton } from "../../../frame/header/HeaderButton";
import { Icon } from "../../../frame/icons/Icon";
import { pen } from "../../../frame/icons/pen";
import { useKeyboardShortcut } from "../../../frame/keyboard/useKeyboardShortcut";
import { useTexts } from "../../../frame/useTexts";
import { useEditMode } from "./useEditMode";

const pencil = "M4 20L5 15.5L16 4.5A2.47 2.47 0 0 1 19.5 8L8.5 19ZM14 6.5L17.5 10";
const tick = "M4.5 12.5L9.5 17.5L19.5 6.5";

/** For the header. The shortcut of edit mode works while it is shown. */
export function EditModeButton({ app }: { app: AppId }) {
  const { getString } = useTexts(app);
  const isEditing = useEditMode(app);
  useKeyboardShortcut(menuActionShortcuts[MenuAction.EnterEditMode], () => {
    if (isDialogOpen()) return false;
    switchEditMode(app);
    return true;
  });
  return (
    <HeaderButton
      tooltip={isEditing ? getString("exit_edit_mode", "web") : getString("enter_edit_mode", "web")}
      onClick={() => switchEditMode(app)}
    >
      <Icon>
        <path {...pen} d={isEditing ? tick : pencil} />
      </Icon>
    </HeaderButton>
  );
}
