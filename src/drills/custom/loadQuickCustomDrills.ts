import type { AppId } from "../../core/AppId";
import { Log } from "../../core/errors/Log";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { SlotNumber } from "../../core/stores/SlotNumber";
import { CustomDrill } from "./CustomDrill";
import { QuickCustomDrillsHelper } from "./QuickCustomDrillsHelper";
import { getQuickCustomDrillStrings } from "./quickCustomDrillStrings";
import { askForLostRows } from "./UserContentDatabase";

/**
 * The strings of the list by uid, without those that are lost or cannot be read. Nothing is deleted, because the cloud
 * would carry that to every other device: a sync may bring back what is lost. Fails when the database does.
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
  for (const [i, uid] of uids.entries()) {
    if (!texts[i]) continue;
    try {
      drills.set(uid, new CustomDrill(app, texts[i]).getString());
    } catch (thrownError) {
      Log.W(`A quick custom drill cannot be read. Uid: ${uid}`, thrownError);
    }
  }
  return drills;
}
