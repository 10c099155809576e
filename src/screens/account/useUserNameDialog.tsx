import TextField from "@mui/material/TextField";
import { useEffect, useRef, useState, type KeyboardEvent } from "react";
import { User } from "../../core/stores/User";
import { TwoButtonAlertDialog } from "../../frame/dialogs/TwoButtonAlertDialog";
import { useDialog } from "../../frame/dialogs/useDialog";
import { useTexts } from "../../frame/useTexts";

/** Gives the way to ask for a new name. `onConfirm` gets it as it was typed. */
export function useUserNameDialog(currentName: string, onConfirm: (text: string) => void): () => void {
  const [uid, open, close] = useDialog();
  useEffect(() => () => close(uid), [close, uid]);
  const confirm = (text: string) => {
    close(uid);
    onConfirm(text);
  };
  return () =>
    open({ uid, children: <UserNameDialog name={currentName} onCancel={() => close(uid)} onConfirm={confirm} /> });
}

interface UserNameDialogProps {
  name: string;
  onCancel: () => void;
  onConfirm: (text: string) => void;
}

function UserNameDialog({ name, onCancel, onConfirm }: UserNameDialogProps) {
  const { getString } = useTexts();
  const [text, setText] = useState(name);
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => field.current?.select(), []);
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || event.nativeEvent.isComposing) return;
    // Or the key would go on to press the button that gets the focus back.
    event.preventDefault();
    onConfirm(text);
  };
  const title = getString("username_title", "account");
  return (
    <TwoButtonAlertDialog
      title={title}
      content={
        <TextField
          id="username"
          inputRef={field}
          variant="standard"
          fullWidth
          value={text}
          slotProps={{ htmlInput: { maxLength: User.NAME_MAXIMUM_LENGTH, dir: "auto", "aria-label": title } }}
          onChange={(event) => setText(event.target.value)}
          onKeyDown={onKeyDown}
        />
      }
      leftButtonLabel={getString("dialog_cancel", "dialogs")}
      leftButtonHandler={onCancel}
      rightButtonLabel={getString("dialog_ok", "dialogs")}
      rightButtonHandler={() => onConfirm(text)}
    />
  );
}
