import type { AppId } from "../../core/AppId";
import { Log } from "../../core/errors/Log";
import { TransientStore } from "../../core/stores/TransientStore";
import { compareCustomDrills, CustomDrillComparison } from "../../drills/custom/compareCustomDrills";
import { CustomDrill } from "../../drills/custom/CustomDrill";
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
    return { app, original, isStored: true, save: (drill, confirm) => saveQuickDrill(uid, drill, confirm) };
  }
  const unsaved = TransientStore.getState()[app].unsavedQuickCustomDrills[uid];
  return unsaved ? createUnsavedTarget(app, new CustomDrill(app, unsaved)) : undefined;
}

async function saveQuickDrill(uid: string, edited: CustomDrill, confirmScoreLoss: ConfirmScoreLoss): Promise<void> {
  // A copy, so that the working copy keeps its score when the write fails.
  const drill = new CustomDrill(edited.app, edited.getString());
  const comparison = await compareWithStored(uid, drill);
  if (comparison === CustomDrillComparison.Equal) {
    Log.D("Current custom drill is equal to the stored one, doing nothing.");
    return;
  }
  if (comparison === CustomDrillComparison.ScoreIncompatible && drill.getProperty("score", 0) > 0) {
    if (!(await confirmScoreLoss("quick_custom_drill_save_warning_text"))) return;
    drill.deleteProperty("score");
  }
  await QuickCustomDrillsHelper.save(drill.app, drill, uid);
}

/** Also hands `drill` the stored score, which the cloud may have raised since the editor opened. */
async function compareWithStored(uid: string, drill: CustomDrill): Promise<CustomDrillComparison> {
  try {
    const stored = await QuickCustomDrillsHelper.getQuickCustomDrill(drill.app, uid);
    drill.setProperty("score", stored.getPropertyArray("score") ?? []);
    return compareCustomDrills(stored, drill);
  } catch {
    // What cannot be read is not worth a question.
    return CustomDrillComparison.ScoreCompatible;
  }
}
