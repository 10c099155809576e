import Tooltip from "@mui/material/Tooltip";
import { useRef, type MouseEvent, type ReactNode } from "react";
import { useTexts } from "../useTexts";
import "./CardActionBar.css";
import { CopyIcon, CutIcon, PasteIcon } from "./listIcons";
import { useHasComeNear } from "./useHasComeNear";

type Callback = (() => void) | undefined;

/** Each button is there when its callback is. */
interface CardActionBarProps {
  visible?: boolean;
  /** The buttons are made only when the bar comes near the view. */
  lazy?: boolean;
  renameCallback?: Callback;
  leaveCallback?: Callback;
  editCallback?: Callback;
  deleteCallback?: Callback;
  cutCallback?: Callback;
  copyCallback?: Callback;
  pasteCallback?: Callback;
}

/** The buttons at the foot of a card. */
export function CardActionBar({ visible = true, lazy = false, ...props }: CardActionBarProps) {
  const { getString } = useTexts();
  const fold = useRef<HTMLDivElement>(null);
  const isNear = useHasComeNear(fold, lazy);
  return (
    <div ref={fold} className={visible ? "Card__ActionBarFold" : "Card__ActionBarFold Card__ActionBarFold--closed"}>
      {visible && isNear && (
        <div className="Card__ActionBar">
          {textButton(getString("dialog_rename", "custom_training"), props.renameCallback)}
          {textButton(getString("dialog_leave", "custom_training"), props.leaveCallback)}
          {textButton(getString("card_action_edit", "custom_training"), props.editCallback)}
          {textButton(getString("dialog_delete", "dialogs"), props.deleteCallback, "Card__Action--delete")}
          <div className="Card__ActionBarSpacer" />
          {iconButton(getString("action_cut", "web"), props.cutCallback, <CutIcon />)}
          {iconButton(getString("action_copy", "web"), props.copyCallback, <CopyIcon />)}
          {iconButton(getString("action_paste", "web"), props.pasteCallback, <PasteIcon />)}
        </div>
      )}
    </div>
  );
}

/**
 * Leaves out the second click of a double click: it meets another button than the first, that of the card which has
 * moved up after "Delete", or "Paste", which has come after "Copy".
 */
const onFirstClick =
  (onClick: () => void) =>
  ({ detail }: MouseEvent) =>
    detail <= 1 && onClick();

// Plain buttons: a long list has thousands of them.

const textButton = (label: string, onClick: Callback, modifier = "") =>
  onClick && (
    <button type="button" className={`Card__Action ${modifier}`} onClick={onFirstClick(onClick)}>
      {label}
    </button>
  );

const iconButton = (label: string, onClick: Callback, icon: ReactNode) =>
  onClick && (
    <Tooltip title={label}>
      <button type="button" className="Card__Action" onClick={onFirstClick(onClick)}>
        {icon}
      </button>
    </Tooltip>
  );
