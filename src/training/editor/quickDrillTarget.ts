import type { AppId } from "../../core/AppId";
import { Log } from "../../core/errors/Log";
import { TransientStore } from "../../core/stores/TransientStore";
import { applyDrillEdit } from "../../drills/custom/applyDrillEdit";
import { compareCustomDrills, CustomDrillComparison } from "../../drills/custom/compareCustomDrills";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { hasSameTask } from "../../drills/custom/hasSameTask";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import { getQuickCustomDrillString } from "../../drills/custom/quickCustomDrillStrings";
import type { ConfirmScoreLoss, EditorTarget } from "./EditorTarget";

/** A new drill, or one that was played but not saved. It is the play screen that offers to save it. */
export function createUnsavedTarget(app: AppId, original?: CustomDrill): EditorTarget {
  return { app, original, isStored: false, save: async () => {} };
}

/** Undefined when the drill is neither stored nor being tried out. Fails when it is there and cannot be read. */
export async function loadQuickDrillTarget(app: AppId, uid: string): Promise<EditorTarget | undefined> {
  const stored = await getQuickCustomDrillString(app, uid);
  if (stored) {
    const original = new CustomDrill(app, stored);
    return { app, original, isStored: true, save: (drill, confirm) => saveQuickDrill(uid, original, drill, confirm) };
  }
  const unsaved = TransientStore.getState()[app].unsavedQuickCustomDrills[uid];
  return unsaved ? createUnsavedTarget(app, new CustomDrill(app, unsaved)) : undefined;
}

/** A sync may replace the drill while the editor is open, so an edit goes into the version that is stored by then. */
async function saveQuickDrill(
  uid: string,
  original: CustomDrill,
  edited: CustomDrill,
  confirmScoreLoss: ConfirmScoreLoss,
): Promise<void> {
  const { app } = edited;
  if (compareCustomDrills(original, edited) === CustomDrillComparison.Equal) {
    Log.D("Current custom drill is equal to the stored one, doing nothing.");
    return;
  }
  const edit = (stored: CustomDrill) => {
    const drill = applyDrillEdit(original, edited, stored);
    drill.setProperty("score", (hasSameTask(stored, drill) && stored.getPropertyArray("score")) || []);
    return drill;
  };
  // What cannot be read is not worth a question.
  const stored = await QuickCustomDrillsHelper.getQuickCustomDrill(app, uid).catch(() => undefined);
  const wouldLoseScore = stored && stored.getProperty("score", 0) > edit(stored).getProperty("score", 0);
  if (wouldLoseScore && !(await confirmScoreLoss("quick_custom_drill_save_warning_text"))) return;
  await QuickCustomDrillsHelper.change(app, uid, edit, original);
}
