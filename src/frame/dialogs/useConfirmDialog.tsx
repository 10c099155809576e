import type { AppId } from "../../core/AppId";
import { TwoButtonAlertDialog, type TwoButtonAlertDialogProps } from "./TwoButtonAlertDialog";
import { useDialog } from "./useDialog";
import { useIsMounted } from "../useIsMounted";
import { useTexts } from "../useTexts";

/** Between a dialog and the one that follows it, so that a double click cannot answer both. */
export const nextDialogDelayMs = 400;

interface Question extends Pick<TwoButtonAlertDialogProps, "title" | "text" | "content" | "enterPresses"> {
  /** Of the left button; "Cancel" when absent. */
  cancelLabel?: string;
  /** Of the right button; "OK" when absent. Another one, such as "Delete", tells of a loss, so Enter presses the left. */
  confirmLabel?: string;
}

/** Gives the way to ask. The answer is no unless the right button is pressed, and also when the screen is left. */
export function useConfirmDialog(app: AppId): (question: Question) => Promise<boolean> {
  const [uid, open, close] = useDialog();
  const { getString } = useTexts(app);
  const isMounted = useIsMounted();

  return async ({ cancelLabel, confirmLabel, ...shown }) => {
    if (!isMounted.current) return false;
    return new Promise((answer) => {
      const confirm = () => {
        answer(true);
        close(uid);
      };
      open({
        uid,
        onClose: () => answer(false),
        children: (
          <TwoButtonAlertDialog
            enterPresses={confirmLabel ? "left" : "right"}
            {...shown}
            leftButtonLabel={cancelLabel ?? getString("dialog_cancel", "dialogs")}
            leftButtonHandler={() => close(uid)}
            rightButtonLabel={confirmLabel ?? getString("dialog_ok", "dialogs")}
            rightButtonHandler={confirm}
          />
        ),
      });
    });
  };
}
