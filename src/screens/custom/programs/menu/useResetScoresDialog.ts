import { syncAfterChange } from "../../../../account/sync/syncAfterChange";
import { App } from "../../../../app/App";
import type { AppId } from "../../../../core/AppId";
import { displaySnack } from "../../../../core/snacks";
import { getFullSyncTypeForApp } from "../../../../core/SyncType";
import { useConfirmDialog } from "../../../../frame/dialogs/useConfirmDialog";
import { useIsMounted } from "../../../../frame/useIsMounted";
import { useTexts } from "../../../../frame/useTexts";
import { getCustomProgramHelper } from "../../../../training/programs/customProgramHelpers";
import { resetCustomProgramScores } from "../../../../training/programs/programResults";

/** Asks, and then deletes the user's results in a program. `onDone` is called once the server knows. */
export function useResetScoresDialog(app: AppId, programUid: string, onDone?: () => void): () => Promise<void> {
  const { getString } = useTexts(app);
  const confirm = useConfirmDialog(app);
  const isMounted = useIsMounted();

  const tellServer = async () => {
    const hasSynced = await syncAfterChange(App.getAPIHelper(), getFullSyncTypeForApp(app));
    if (!isMounted.current) return;
    const retry = getString("dialog_retry", "dialogs");
    if (hasSynced) onDone?.();
    else displaySnack(getString("error_api_general_short", "dialogs"), retry, () => void tellServer());
  };
  return async () => {
    const isConfirmed = await confirm({
      title: getString("custom_program_reset_warning_title", "custom_training"),
      text: getString("custom_program_reset_warning_text", "custom_training"),
      confirmLabel: getString("dialog_reset", "dialogs"),
    });
    if (!isConfirmed) return;
    resetCustomProgramScores(getCustomProgramHelper(app), programUid);
    await tellServer();
  };
}
