import type { KIVDrillType } from "../core/KIVDrillType";
import type { YOSKDrillType } from "./YOSKDrillType";
import type { ZAVDrillType } from "./ZAVDrillType";

export type DrillType = ZAVDrillType | KIVDrillType | YOSKDrillType;
