import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import type { ReactNode } from "react";
import { Utils } from "../../core/utils/Utils";
import { RichText } from "../RichText";

interface AlertDialogProps {
  title?: string;
  content?: ReactNode;
  text?: string;
  /** The buttons. */
  children: ReactNode;
}

/** What all alerts look like: a title, something to read, and the buttons in one row. */
export function AlertDialog({ title, content, text, children }: AlertDialogProps) {
  const description = text && (
    <DialogContentText id="alert-dialog-description" component="div">
      <RichText markup={Utils.nlToBr(text)} />
    </DialogContentText>
  );
  return (
    <>
      {title && <DialogTitle>{title}</DialogTitle>}
      {(content ?? description) && <DialogContent>{content ?? description}</DialogContent>}
      <DialogActions>{children}</DialogActions>
    </>
  );
}
