import { createContext, use, useEffect, useId } from "react";
import type { CloseDialog, OpenDialog } from "./ProvidedDialog";

const nothing = () => {};

/** Without a provider around the screen, dialogs are neither shown nor closed. */
export const DialogContext = createContext<readonly [OpenDialog, CloseDialog]>([nothing, nothing]);

/**
 * The uid for the screen's own dialog, and the ways to open and to close one. All three stay the same. A dialog under
 * that uid is closed when its screen goes.
 */
export function useDialog(): readonly [uid: string, open: OpenDialog, close: CloseDialog] {
  const uid = useId();
  const [open, close] = use(DialogContext);
  useEffect(() => () => close(uid), [close, uid]);
  return [uid, open, close];
}
