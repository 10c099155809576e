import { User } from "../../core/stores/User";
import { TextFieldDialog } from "../../frame/dialogs/TextFieldDialog";
import { useDialog } from "../../frame/dialogs/useDialog";
import { useTexts } from "../../frame/useTexts";

/** Gives the way to ask for a new name. `onConfirm` gets it as it was typed. */
export function useUserNameDialog(currentName: string, onConfirm: (text: string) => void): () => void {
  const { getString } = useTexts();
  const [uid, open, close] = useDialog();
  const confirm = (text: string) => {
    close(uid);
    onConfirm(text);
  };
  const dialog = (
    <TextFieldDialog
      title={getString("username_title", "account")}
      initialValue={currentName}
      maxLength={User.NAME_MAXIMUM_LENGTH}
      confirmLabel={getString("dialog_ok", "dialogs")}
      onCancel={() => close(uid)}
      onConfirm={confirm}
    />
  );
  return () => open({ uid, children: dialog });
}
