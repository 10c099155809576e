import type { ReactNode } from "react";

/** A dialog as a screen hands it to `open`. */
export interface ProvidedDialog {
  /** Normally the uid that `useDialog` gave the screen; a dialog is closed by it. */
  uid: string;
  /** Title, text and buttons. */
  children: ReactNode;
  /** Bounds of the width in pixels; the window's own width always has the last word. */
  minWidth?: number;
  maxWidth?: number;
  /** Called once, however the dialog is closed. */
  onClose?: () => void;
  /** Called when the dialog has faded out. */
  onExited?: () => void;
}

export type OpenDialog = (dialog: ProvidedDialog) => void;
export type CloseDialog = (uid: string) => void;
