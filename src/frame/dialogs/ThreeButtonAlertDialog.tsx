import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { AlertDialog } from "./AlertDialog";

interface ThreeButtonAlertDialogProps {
  title?: string;
  /** Shown in place of the text. */
  content?: ReactNode;
  /** Markup; its line breaks stay. */
  text?: string;
  leftButtonLabel: string;
  leftButtonHandler: () => void;
  centerButtonLabel: string;
  centerButtonHandler: () => void;
  rightButtonLabel: string;
  rightButtonHandler: () => void;
}

/** Asks, with a third way out that stands apart at the left. The handlers close the dialog themselves. */
export function ThreeButtonAlertDialog(props: ThreeButtonAlertDialogProps) {
  return (
    <AlertDialog title={props.title} content={props.content} text={props.text}>
      <Button sx={{ marginRight: "auto" }} onClick={props.leftButtonHandler}>
        {props.leftButtonLabel}
      </Button>
      <Button onClick={props.centerButtonHandler}>{props.centerButtonLabel}</Button>
      <Button onClick={props.rightButtonHandler}>{props.rightButtonLabel}</Button>
    </AlertDialog>
  );
}
