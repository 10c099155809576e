import { OkAlertDialog } from "./OkAlertDialog";
import { useDialog } from "./useDialog";

/** Gives the way to open a message with an OK button, which closes it and then calls `onOk`. */
export function useInfoDialog(title: string, text: string, onOk?: () => void): () => void {
  const [uid, open, close] = useDialog();
  const closeDialog = () => {
    close(uid);
    onOk?.();
  };
  return () => open({ uid, children: <OkAlertDialog title={title} text={text} closeDialog={closeDialog} /> });
}
