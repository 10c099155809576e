import { useMemo, useState, type ReactNode } from "react";
import { useStore } from "zustand";
import { createDialogList, type DialogList } from "./createDialogList";
import { DialogFrame } from "./DialogFrame";
import { DialogContext } from "./useDialog";

/** Keeps and draws the dialogs of the whole window. */
export function DialogProvider({ children }: { children: ReactNode }) {
  const [list] = useState(createDialogList);
  const operations = useMemo(() => [list.open, list.close] as const, [list]);
  return (
    <DialogContext value={operations}>
      {children}
      <Dialogs list={list} />
    </DialogContext>
  );
}

/** Apart from the provider, so that no screen is drawn again when a dialog comes or goes. */
function Dialogs({ list }: { list: DialogList }) {
  return useStore(list.store).map(({ key, dialog, open }) => (
    <DialogFrame
      key={key}
      dialog={dialog}
      open={open}
      onCloseRequest={() => list.close(dialog.uid)}
      onFadedOut={() => {
        dialog.onExited?.();
        list.remove(key);
      }}
    />
  ));
}
