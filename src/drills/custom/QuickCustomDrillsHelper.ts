import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { AppId } from "../../core/AppId";
import { encodeBase64 } from "../../core/utils/base64";
import type { CustomDrill } from "./CustomDrill";
import { getUserContentDatabase } from "./UserContentDatabase";

/** The custom drills that a user keeps outside any training program. */
export const QuickCustomDrillsHelper = {
  /** Keeps what has changed in a drill of the list. */
  async save(app: AppId, drill: CustomDrill, uid: string): Promise<void> {
    const data = encodeBase64(drill.getString());
    await getUserContentDatabase().quickCustomDrillTable.put({ id: `${app}-${uid}`, data });
    getAppDataStore(app).dispatch({ type: "SetCustomDrillsLastSave" });
  },

  /** Puts a drill at the end of the list. Fails, and leaves the list alone, when the drill could not be stored. */
  async saveAsNew(app: AppId, drill: CustomDrill, uid: string): Promise<void> {
    await QuickCustomDrillsHelper.save(app, drill, uid);
    const { customDrills } = getAppDataStore(app).getState();
    const string = customDrills ? `${customDrills}|${uid}` : uid;
    getAppDataStore(app).dispatch({ type: "SetCustomDrills", payload: { string } });
  },
};
