import DialogContentText from "@mui/material/DialogContentText";
import TextField from "@mui/material/TextField";
import { useEffect, useRef, useState } from "react";
import { useTexts } from "../useTexts";
import { TwoButtonAlertDialog } from "./TwoButtonAlertDialog";

interface TextFieldDialogProps {
  title: string;
  /** Above the field. */
  text?: string;
  label?: string;
  initialValue: string;
  maxLength: number;
  confirmLabel: string;
  onCancel: () => void;
  /** Gets the value as it was typed. It refuses one by leaving the dialog open. */
  onConfirm: (value: string) => void;
}

/** Asks for one line. Typing replaces what is offered, and Enter confirms. */
export function TextFieldDialog(props: TextFieldDialogProps) {
  const { title, text, label, maxLength } = props;
  const { getString } = useTexts();
  const [value, setValue] = useState(props.initialValue);
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => field.current?.select(), []);
  const confirm = () => {
    // For another try, if the value is refused.
    field.current?.focus();
    props.onConfirm(value);
  };
  return (
    <TwoButtonAlertDialog
      title={title}
      content={
        <>
          {text && (
            <DialogContentText id="alert-dialog-description" gutterBottom>
              {text}
            </DialogContentText>
          )}
          <TextField
            inputRef={field}
            variant="standard"
            fullWidth
            label={label}
            value={value}
            slotProps={{ htmlInput: { maxLength, dir: "auto", "aria-label": label ?? title } }}
            onChange={(event) => setValue(event.target.value)}
          />
        </>
      }
      leftButtonLabel={getString("dialog_cancel", "dialogs")}
      leftButtonHandler={props.onCancel}
      rightButtonLabel={props.confirmLabel}
      rightButtonHandler={confirm}
      enterPresses="right"
    />
  );
}
