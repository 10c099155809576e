import type { KIVDrillType } from "../core/KIVDrillType";
import type { YOSKDrillType } from "./YOSKDrillType";
import type { ZAVDrillType } from "./ZAVDrillType";

export type DrillType = ZAVDrillType | KIVDrillType | YOSKDrillType;

/** Has a value for every type of Zavelin's drills, and none for those of the other apps. */
export type ZAVDrillTypeTable<Value> = Readonly<Record<ZAVDrillType, Value> & Partial<Record<DrillType, Value>>>;
