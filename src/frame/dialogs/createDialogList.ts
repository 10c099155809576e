import { createStore, type StoreApi } from "zustand/vanilla";
import type { CloseDialog, OpenDialog, ProvidedDialog } from "./ProvidedDialog";

export interface DialogEntry {
  /** Tells apart two dialogs with the same uid. */
  readonly key: number;
  readonly dialog: ProvidedDialog;
  /** False while the dialog fades out. */
  readonly open: boolean;
}

export interface DialogList {
  readonly store: StoreApi<readonly DialogEntry[]>;
  readonly open: OpenDialog;
  readonly close: CloseDialog;
  /** For the end of the fade. */
  readonly remove: (key: number) => void;
}

/** The dialogs on the screen. */
export function createDialogList(): DialogList {
  const store = createStore<readonly DialogEntry[]>(() => []);
  const replace = (entries: readonly DialogEntry[]) => store.setState(entries, true);
  let lastKey = 0;
  return {
    store,
    open: (dialog) => replace([...store.getState(), { key: ++lastKey, dialog, open: true }]),
    close(uid) {
      const isMeant = (entry: DialogEntry) => entry.open && entry.dialog.uid === uid;
      const meant = store.getState().find(isMeant);
      // A second click arrives while the dialog fades out; it finds nothing more to close.
      if (!meant) return;
      // Several dialogs with one uid go as one, so that a single shadow fades.
      replace([...store.getState().filter((entry) => !isMeant(entry)), { ...meant, open: false }]);
      meant.dialog.onClose?.();
    },
    remove: (key) => replace(store.getState().filter((entry) => entry.key !== key)),
  };
}
