import type { AppId } from "../../../core/AppId";
import { QuickCustomDrillsHelper, type DeletedQuickCustomDrill } from "../../../drills/custom/QuickCustomDrillsHelper";
import { reportStorageFailure } from "../../../drills/custom/reportStorageFailure";
import { quickCustomDrillsSource, removeFromClipBoard } from "../../../training/programs/clipBoard";
import { describeDeletedDrills, displayUndoSnack } from "../displayUndoSnack";

/** Deletes quick custom drills, and offers to bring them back. `onRefilled` is called when that ends an empty list. */
export async function deleteQuickDrills(app: AppId, uids: readonly string[], onRefilled: () => void): Promise<void> {
  const deleted = await QuickCustomDrillsHelper.delete(app, uids);
  removeFromClipBoard(app, quickCustomDrillsSource, uids);
  if (deleted.length > 0) offerUndo(app, deleted, onRefilled);
}

function offerUndo(app: AppId, deleted: readonly DeletedQuickCustomDrill[], onRefilled: () => void): void {
  const undo = async () => {
    const isEmpty = QuickCustomDrillsHelper.getQuickCustomDrills(app).length === 0;
    try {
      await QuickCustomDrillsHelper.undoDeletion(app, deleted);
      if (isEmpty) onRefilled();
    } catch (thrownError) {
      reportStorageFailure(app, thrownError);
      // Nothing else knows these drills any more.
      offerUndo(app, deleted, onRefilled);
    }
  };
  displayUndoSnack(app, describeDeletedDrills(app, deleted.length), () => void undo());
}
