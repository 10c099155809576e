import Button from "@mui/material/Button";
import { useTexts } from "../useTexts";
import { AlertDialog } from "./AlertDialog";

interface OkAlertDialogProps {
  title?: string;
  /** Markup; its line breaks stay. */
  text: string;
  closeDialog: () => void;
}

/** Says something and waits until it has been read. */
export function OkAlertDialog({ title, text, closeDialog }: OkAlertDialogProps) {
  const { getString } = useTexts();
  return (
    <AlertDialog title={title} text={text}>
      <Button onClick={closeDialog} autoFocus>
        {getString("dialog_ok", "dialogs")}
      </Button>
    </AlertDialog>
  );
}
