import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { AlertDialog } from "./AlertDialog";

export interface TwoButtonAlertDialogProps {
  title?: string;
  /** Shown in place of the text. */
  content?: ReactNode;
  /** Markup; its line breaks stay. */
  text?: string;
  leftButtonLabel: string;
  leftButtonHandler: () => void;
  rightButtonLabel: string;
  rightButtonHandler: () => void;
  /** None when absent, as where both cost something. */
  enterPresses?: "left" | "right";
}

/** Asks; the way back is left and the way on right. The handlers close the dialog themselves. */
export function TwoButtonAlertDialog(props: TwoButtonAlertDialogProps) {
  const { title, content, text, rightButtonHandler, enterPresses } = props;
  const isRightPressed = enterPresses === "right";
  return (
    <AlertDialog title={title} content={content} text={text} onEnter={isRightPressed ? rightButtonHandler : undefined}>
      {/* A list that is to be ticked keeps the focus. */}
      <Button autoFocus={enterPresses === "left" && !content} onClick={props.leftButtonHandler}>
        {props.leftButtonLabel}
      </Button>
      <Button autoFocus={isRightPressed} onClick={rightButtonHandler}>
        {props.rightButtonLabel}
      </Button>
    </AlertDialog>
  );
}
