import ButtonBase from "@mui/material/ButtonBase";
import Fade from "@mui/material/Fade";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useRef, useState, type ChangeEvent } from "react";
import { keepRightClick } from "../../frame/contextMenu/keepRightClick";
import { LoadingIcon } from "../../frame/icons/LoadingIcon";
import { useTexts } from "../../frame/useTexts";
import "./AccountAvatar.css";
import { BinIcon, PencilIcon, PersonIcon, PictureIcon, UndoIcon } from "./accountIcons";
import { useAvatarChange } from "./useAvatarChange";

/** The user's picture, which opens the menu that changes it. */
export function AccountAvatar({ avatarUrl }: { avatarUrl: string }) {
  const { getString } = useTexts();
  const { isBusy, choose, reset, remove } = useAvatarChange();
  const [anchor, setAnchor] = useState<HTMLElement>();
  const [missingUrl, setMissingUrl] = useState<string>();
  const fileInput = useRef<HTMLInputElement>(null);

  const onFileChosen = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const file = target.files?.[0];
    // Or the same file could not be chosen a second time.
    target.value = "";
    if (file) void choose(file);
  };
  const closeMenu = () => setAnchor(undefined);
  return (
    <>
      <ButtonBase
        className="AccountAvatar"
        aria-label={getString("edit_your_picture", "account")}
        aria-haspopup="menu"
        aria-busy={isBusy}
        onClick={(event) => isBusy || setAnchor(event.currentTarget)}
      >
        <span className="AccountAvatar__Avatar">
          {avatarUrl && avatarUrl !== missingUrl ? (
            <img src={avatarUrl} alt="" onError={() => setMissingUrl(avatarUrl)} />
          ) : (
            <PersonIcon />
          )}
        </span>
        <span className={isBusy ? "AccountAvatar__Loading" : "AccountAvatar__Pencil"}>
          {isBusy ? <LoadingIcon /> : <PencilIcon />}
        </span>
      </ButtonBase>
      <input id="avatar" ref={fileInput} type="file" accept="image/*" hidden onChange={onFileChosen} />
      <Menu
        anchorEl={anchor}
        open={anchor !== undefined}
        className="AccountAvatar__Menu"
        onClose={closeMenu}
        onClick={closeMenu}
        onContextMenu={keepRightClick}
        anchorOrigin={{ vertical: "bottom", horizontal: "center" }}
        transformOrigin={{ vertical: -8, horizontal: "center" }}
        slots={{ transition: Fade }}
        transitionDuration={100}
      >
        <MenuItem onClick={() => fileInput.current?.click()}>
          <PictureIcon />
          {getString("dialog_choose", "dialogs")}
        </MenuItem>
        <MenuItem disabled={!reset} onClick={() => void reset?.()}>
          <UndoIcon />
          {getString("dialog_reset", "dialogs")}
        </MenuItem>
        <MenuItem disabled={!avatarUrl} onClick={() => void remove()}>
          <BinIcon />
          {getString("dialog_remove", "custom_training")}
        </MenuItem>
      </Menu>
    </>
  );
}
