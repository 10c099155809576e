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
}

/** Asks; the way back is left and the way on right. The handlers close the dialog themselves. */
export function TwoButtonAlertDialog(props: TwoButtonAlertDialogProps) {
  return (
    <AlertDialog title={props.title} content={props.content} text={props.text}>
      <Button onClick={props.leftButtonHandler}>{props.leftButtonLabel}</Button>
      <Button onClick={props.rightButtonHandler}>{props.rightButtonLabel}</Button>
    </AlertDialog>
  );
}
