import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { use, useEffect, useRef, type KeyboardEvent, type ReactNode } from "react";
import { nlToBr } from "../../core/utils/texts";
import { RichText } from "../RichText";
import { DialogNameId } from "./DialogNameId";

interface AlertDialogProps {
  title?: string;
  content?: ReactNode;
  text?: string;
  /** Called for Enter above the buttons, as in a text field. A button in focus is pressed by itself. */
  onEnter?: () => void;
  /** The buttons. */
  children: ReactNode;
}

/** The common look of all alerts: a title, something to read, and the buttons in one row. */
export function AlertDialog({ title, content, text, onEnter, children }: AlertDialogProps) {
  const nameId = use(DialogNameId);
  const body = useRef<HTMLElement>(null);
  useEffect(() => {
    const element = body.current;
    // The keys scroll only what holds the focus, and the buttons lie outside a long text.
    if (!text || !element || element.scrollHeight <= element.clientHeight) return;
    element.tabIndex = 0;
    element.focus();
  }, [text]);
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || event.nativeEvent.isComposing || !onEnter) return;
    // Or the key would go on to press the button that gets the focus back.
    event.preventDefault();
    // The press that opened the dialog may still be held.
    if (!event.repeat) onEnter();
  };
  const description = text && (
    <DialogContentText id="alert-dialog-description" component="div">
      <RichText markup={nlToBr(text)} />
    </DialogContentText>
  );
  return (
    <>
      {title && <DialogTitle>{title}</DialogTitle>}
      {(content ?? description) && (
        // An alert without a title is named by what it says.
        <DialogContent ref={body} id={title ? undefined : nameId} sx={{ outline: "none" }} onKeyDown={onKeyDown}>
          {content ?? description}
        </DialogContent>
      )}
      <DialogActions sx={{ "& .MuiButton-root": { color: "var(--primary-text)" } }}>{children}</DialogActions>
    </>
  );
}
