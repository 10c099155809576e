import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { AppId } from "../../core/AppId";
import type { DrillType } from "../DrillType";
import { CustomDrill } from "./CustomDrill";

// What the next new drill of a type starts from.

/** The settings last chosen for a type, or none at all. */
export function getLastCustomDrill(app: AppId, type: DrillType): CustomDrill {
  return new CustomDrill(app, getAppDataStore(app).getState().lastCustomDrillStrings[type] || type);
}

export function setLastCustomDrill(drill: CustomDrill): void {
  const { app, type } = drill;
  const remembered = new CustomDrill(app, drill.getString());
  // A name belongs to one drill.
  remembered.deleteProperty("name");
  remembered.deleteProperty("description");
  remembered.setCustomName();
  remembered.setCustomDescription();
  const payload = { type, string: remembered.getString() };
  getAppDataStore(app).dispatch({ type: "SetLastCustomDrillString", payload });
}
