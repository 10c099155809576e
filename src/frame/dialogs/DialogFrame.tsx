import Dialog from "@mui/material/Dialog";
import { useId } from "react";
import { DialogNameId } from "./DialogNameId";
import type { ProvidedDialog } from "./ProvidedDialog";

interface DialogFrameProps {
  dialog: ProvidedDialog;
  open: boolean;
  /** Escape or a click beside the dialog. */
  onCloseRequest: () => void;
  onFadedOut: () => void;
}

/** Air on both sides together. */
const margins = 64;

/** One dialog over the screen. */
export function DialogFrame({ dialog, open, onCloseRequest, onFadedOut }: DialogFrameProps) {
  const { children, minWidth = 320, maxWidth = 600 } = dialog;
  const nameId = useId();
  const atMost = (width: number) => `min(${width}px, 100vw - ${margins}px)`;
  return (
    <Dialog
      open={open}
      onClose={onCloseRequest}
      aria-labelledby={nameId}
      aria-describedby="alert-dialog-description"
      // A dialog that goes fades out above the one that stays.
      sx={{ zIndex: (theme) => theme.zIndex.modal + (open ? 0 : 1) }}
      slotProps={{
        transition: { onExited: onFadedOut },
        paper: {
          // The second click of a double click would delete a second time.
          inert: !open,
          style: { minWidth: atMost(minWidth), maxWidth: atMost(maxWidth) },
        },
      }}
    >
      <DialogNameId value={nameId}>{children}</DialogNameId>
    </Dialog>
  );
}
