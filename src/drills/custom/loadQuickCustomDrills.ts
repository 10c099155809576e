import type { AppId } from "../../core/AppId";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { Log } from "../../core/errors/Log";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { SlotNumber } from "../../core/stores/SlotNumber";
import { CustomDrill } from "./CustomDrill";
import { QuickCustomDrillsHelper } from "./QuickCustomDrillsHelper";
import { getQuickCustomDrillStrings } from "./quickCustomDrillStrings";
import { askForLostRows } from "./UserContentDatabase";

/**
 * The strings of the list by uid, without those that the database has lost: a sync may bring them back, and the cloud
 * would carry a deletion to every other device. Only a string that describes no drill is deleted. Fails when the
 * database does.
 */
export async function loadQuickCustomDrills(app: AppId): Promise<Map<string, string>> {
  const store = getAppDataStore(app);
  const { customDrills, customDrills_lastSave } = store.getState();
  const uids = QuickCustomDrillsHelper.getQuickCustomDrills(app, customDrills);
  const texts = await getQuickCustomDrillStrings(app, uids);
  const now = store.getState();
  // What seems to be missing may belong to a list that the cloud has replaced meanwhile.
  if (now.customDrills !== customDrills || now.customDrills_lastSave !== customDrills_lastSave) {
    return loadQuickCustomDrills(app);
  }
  if (texts.includes("")) askForLostRows(app, SlotNumber.QuickDrills);
  const drills = new Map<string, string>();
  const unreadable: string[] = [];
  for (const [i, uid] of uids.entries()) {
    if (!texts[i]) continue;
    try {
      drills.set(uid, new CustomDrill(app, texts[i]).getString());
    } catch (thrownError) {
      unreadable.push(uid);
      const facts = `Uid: ${uid}, customDrill string: ${texts[i]}, customDrills string: ${customDrills}`;
      Log.W(`IllegalArgumentException when getting a quick custom drill. ${facts}`);
      ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    }
  }
  if (unreadable.length > 0) await QuickCustomDrillsHelper.delete(app, unreadable);
  return drills;
}
