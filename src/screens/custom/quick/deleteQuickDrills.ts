import type { AppId } from "../../../core/AppId";
import { QuickCustomDrillsHelper, type DeletedQuickCustomDrill } from "../../../drills/custom/QuickCustomDrillsHelper";
import { reportStorageFailure } from "../../../drills/custom/reportStorageFailure";
import { quickCustomDrillsSource, removeFromClipBoard } from "../../../training/programs/clipBoard";
import { describeDeletedDrills, displayUndoSnack } from "../displayUndoSnack";

/** Deletes quick custom drills, and offers to bring them back. */
export async function deleteQuickDrills(app: AppId, uids: readonly string[]): Promise<void> {
  const deleted = await QuickCustomDrillsHelper.delete(app, uids);
  removeFromClipBoard(app, quickCustomDrillsSource, uids);
  if (deleted.length > 0) offerUndo(app, deleted);
}

function offerUndo(app: AppId, deleted: readonly DeletedQuickCustomDrill[]): void {
  const undo = () =>
    void QuickCustomDrillsHelper.undoDeletion(app, deleted).catch((thrownError: unknown) => {
      reportStorageFailure(app, thrownError);
      // Nothing else knows these drills any more.
      offerUndo(app, deleted);
    });
  displayUndoSnack(app, describeDeletedDrills(app, deleted.length), undo);
}
