import Dialog from "@mui/material/Dialog";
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
  const atMost = (width: number) => `min(${width}px, 100vw - ${margins}px)`;
  return (
    <Dialog
      open={open}
      onClose={onCloseRequest}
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
      {children}
    </Dialog>
  );
}
