import type { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { getLastCustomDrill, setLastCustomDrill } from "../../drills/custom/lastCustomDrill";
import type { DrillType } from "../../drills/DrillType";

/** Lets a step write its choices into the drill that the next new one of the same type starts from. */
export function rememberChoices({ app, type }: CustomDrill, write: (remembered: CustomDrill) => void): void {
  const remembered = getLastCustomDrill(app, type);
  write(remembered);
  setLastCustomDrill(remembered);
}

/** The type that was chosen last. */
export function getLastCustomDrillType<Type extends DrillType>(app: AppId, otherwise: Type): Type {
  return (getAppDataStore(app).getState().lastCustomDrillType as Type) || otherwise;
}

export function setLastCustomDrillType(app: AppId, type: DrillType): void {
  getAppDataStore(app).dispatch({ type: "SetLastCustomDrillType", payload: { type } });
}

/** A value of the drill, or else that of the remembered drill. A negative value is one that a drill leaves open. */
export function readOrRecall(drill: CustomDrill, remembered: CustomDrill, key: string, otherwise: number): number {
  return [drill, remembered].map((source) => source.getProperty(key, -1)).find((value) => value >= 0) ?? otherwise;
}
