import Button from "@mui/material/Button";
import { AlertDialog } from "./AlertDialog";
import type { TwoButtonAlertDialogProps } from "./TwoButtonAlertDialog";

interface ThreeButtonAlertDialogProps extends TwoButtonAlertDialogProps {
  centerButtonLabel: string;
  centerButtonHandler: () => void;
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
