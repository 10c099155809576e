import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { CustomDrill } from "../custom/CustomDrill";
import type { DrillContentProps } from "../DrillProps";
import { YOSKDrillType } from "../YOSKDrillType";

const reading = { app: AppId.YOSK, drillType: YOSKDrillType.NoteReading };

/** By its place: "1.2.9". */
export function classicDrill(place: string): DrillContentProps {
  const [level, chapter, drill] = place.split(".").map(Number) as [number, number, number];
  return { ...reading, type: DrillMode.Classic, level, chapter, drill };
}

export function arcadeDrill(drill: number): DrillContentProps {
  return { ...reading, type: DrillMode.Arcade, drill };
}

/** A custom drill with these properties, written as a drill stores them: "clefs=2|notePositions_2=0,1,2". */
export function customDrill(properties: string): DrillContentProps {
  return {
    ...reading,
    type: DrillMode.QuickCustomDrill,
    quickCustomDrill: new CustomDrill(AppId.YOSK, `${reading.drillType}|${properties}`),
    quickCustomDrillUid: "1",
    isUnsavedQuickCustomDrill: true,
  };
}
