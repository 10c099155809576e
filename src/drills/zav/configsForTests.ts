import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { CustomDrill } from "../custom/CustomDrill";
import type { DrillProps } from "../DrillProps";
import type { ZAVDrillType } from "../ZAVDrillType";
import { getZAVDrillConfig } from "./configs/getZAVDrillConfig";

const app = AppId.ZAV;

/** For tests: what the runs of a type go by. */
export function getTestConfigs<Type extends ZAVDrillType>(drillType: Type) {
  const getConfig = (props: DrillProps) => getZAVDrillConfig(drillType, { ...props, drillType });
  return {
    classic: (level: number, chapter: number, drill: number) =>
      getConfig({ app, type: DrillMode.Classic, level, chapter, drill }),
    easy: (chapter: number, drill: number) => getConfig({ app, type: DrillMode.Easy, chapter, drill }),
    arcade: (drill: number) => getConfig({ app, type: DrillMode.Arcade, drill }),
    /** The settings of a custom drill with these properties, as a drill stores them: "scales=0,1|fixedRoot=1". */
    custom: (properties: string) =>
      getConfig({
        app,
        type: DrillMode.QuickCustomDrill,
        quickCustomDrill: new CustomDrill(app, `${drillType}|${properties}`),
        quickCustomDrillUid: "1",
        isUnsavedQuickCustomDrill: true,
      }),
  };
}
