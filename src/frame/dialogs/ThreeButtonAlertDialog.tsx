import Button from "@mui/material/Button";
import { AlertDialog } from "./AlertDialog";
import type { TwoButtonAlertDialogProps } from "./TwoButtonAlertDialog";

interface ThreeButtonAlertDialogProps extends Omit<TwoButtonAlertDialogProps, "enterPresses"> {
  centerButtonLabel: string;
  centerButtonHandler: () => void;
}

/** Asks, with a third way out that stands apart at the left. Enter goes on. The handlers close the dialog themselves. */
export function ThreeButtonAlertDialog(props: ThreeButtonAlertDialogProps) {
  return (
    <AlertDialog title={props.title} content={props.content} text={props.text} onEnter={props.rightButtonHandler}>
      <Button sx={{ marginRight: "auto" }} onClick={props.leftButtonHandler}>
        {props.leftButtonLabel}
      </Button>
      <Button onClick={props.centerButtonHandler}>{props.centerButtonLabel}</Button>
      <Button autoFocus onClick={props.rightButtonHandler}>
        {props.rightButtonLabel}
      </Button>
    </AlertDialog>
  );
}
