/*
 * Asks for confirmation in words that fit the user's part in the program, and on a yes marks it
 * for deletion. Leaving and deleting differ in the question alone; both end in the same mark.
 */
import type { AppId } from "../../../../core/AppId";
import { useConfirmDialog } from "../../../../frame/dialogs/useConfirmDialog";
import { useTexts } from "../../../../frame/useTexts";
import { getCustomProgramHelper } from "../../../../training/programs/customProgramHelpers";

/** Asks, and then deletes a program of the user's own or leaves somebody else's. The next sync tells the server. */
export function useLeaveOrDeleteDialog(app: AppId): (programUid: string) => Promise<void> {
  const { getString } = useTexts(app);
  const confirm = useConfirmDialog(app);
  return async (programUid) => {
    const helper = getCustomProgramHelper(app);
    // Looked up when the question is asked and not when the screen was drawn, since the caller may
    // have waited for a sync that replaced the program in between.
    const question = helper.getEditableProgram(programUid)
      ? {
          title: getString("custom_program_delete_warning_title", "custom_training"),
          text: getString("custom_program_delete_warning_text", "custom_training"),
          confirmLabel: getString("dialog_delete", "dialogs"),
        }
      : {
          title: getString("custom_program_leave_warning_title", "custom_training"),
          text: getString("custom_program_leave_warning_text", "custom_training"),
          confirmLabel: getString("dialog_leave", "custom_training"),
        };
    if (await confirm(question)) await helper.markForDeletion(programUid);
  };
}
