import { createContext, use, useState } from "react";
import { AppUtils } from "../../core/AppUtils";
import type { CloseDialog, OpenDialog } from "./ProvidedDialog";

const nothing = () => {};

/** Without a provider around the screen, dialogs are neither shown nor closed. */
export const DialogContext = createContext<readonly [OpenDialog, CloseDialog]>([nothing, nothing]);

/** The uid for the screen's own dialog, and the ways to open and to close one. All three stay the same. */
export function useDialog(): readonly [uid: string, open: OpenDialog, close: CloseDialog] {
  const [uid] = useState(AppUtils.getUID);
  const [open, close] = use(DialogContext);
  return [uid, open, close];
}
