import type { AppId } from "../../../core/AppId";
import { displaySnack } from "../../../core/snacks";
import { getTexts } from "../../../core/texts/getTexts";
import { QuickCustomDrillsHelper, type DeletedQuickCustomDrill } from "../../../drills/custom/QuickCustomDrillsHelper";
import { reportStorageFailure } from "../../../drills/custom/reportStorageFailure";
import { quickCustomDrillsSource, removeFromClipBoard } from "../../../training/programs/clipBoard";

/** Deletes quick custom drills, and offers to bring them back. */
export async function deleteWithUndo(app: AppId, uids: readonly string[]): Promise<void> {
  const deleted = await QuickCustomDrillsHelper.delete(app, uids);
  removeFromClipBoard(app, quickCustomDrillsSource, uids);
  if (deleted.length > 0) offerUndo(app, deleted);
}

function offerUndo(app: AppId, deleted: readonly DeletedQuickCustomDrill[]): void {
  const { getString } = getTexts(app);
  const undo = () =>
    void QuickCustomDrillsHelper.undoDeletion(app, deleted).catch((thrownError: unknown) => {
      reportStorageFailure(app, thrownError);
      // Nothing else knows these drills any more.
      offerUndo(app, deleted);
    });
  const text =
    deleted.length === 1
      ? getString("snack_message_drill_deleted", "custom_training")
      : getString("snack_message_drills_deleted", "custom_training");
  const topRight = { vertical: "top", horizontal: "right" } as const;
  displaySnack(text, getString("snack_action_undo", "custom_training"), undo, "default", false, topRight);
}
