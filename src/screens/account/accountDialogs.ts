import { AccountHelper } from "../../account/AccountHelper";
import { logout } from "../../account/logout";
import { displaySnack } from "../../core/snacks";
import { SyncType } from "../../core/SyncType";
import { sleep } from "../../core/utils/time";
import { nextDialogDelayMs, useConfirmDialog } from "../../frame/dialogs/useConfirmDialog";
import { useWindowApp } from "../../frame/navigation/useWindowApp";
import { useTexts } from "../../frame/useTexts";
import { fetchChange } from "./fetchChange";

/** Lets the news of the deletion be seen before the screen goes. */
const farewellMs = 500;

/** Asks twice. */
export function useDeleteAccountDialog(): () => Promise<void> {
  const { getString } = useTexts();
  const confirm = useConfirmDialog(useWindowApp());
  return async () => {
    const confirmLabel = getString("dialog_delete", "dialogs");
    if (!(await confirm({ text: getString("my_account_delete_confirm", "account"), confirmLabel }))) return;
    await sleep(nextDialogDelayMs);
    if (!(await confirm({ text: getString("my_account_delete_warning", "account"), confirmLabel }))) return;
    if (!(await AccountHelper.deleteCurrentAccount())) {
      displaySnack(getString("my_account_delete_error", "account"));
      return;
    }
    displaySnack(getString("my_account_delete_successful", "account"));
    await sleep(farewellMs);
    await logout();
  };
}

export function useLeaveSchoolDialog(): () => Promise<void> {
  const { getString } = useTexts();
  const confirm = useConfirmDialog(useWindowApp());
  return async () => {
    const confirmLabel = getString("dialog_leave", "custom_training");
    if (!(await confirm({ text: getString("school_leave_confirm", "account"), confirmLabel }))) return;
    if (!(await AccountHelper.leaveSchool())) {
      displaySnack(getString("school_leave_error", "account"));
      return;
    }
    displaySnack(getString("school_leave_successful", "account"));
    await fetchChange(SyncType.Full);
  };
}
