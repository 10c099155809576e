import type { ClassicModeDrill } from "../ClassicModeDrill";
import type { DrillConfig } from "../rhythm/DrillConfig";
import { KivLevel1DrillConfigs } from "./level1/KivLevel1DrillConfigs";
import { KivLevel2DrillConfigs } from "./level2/KivLevel2DrillConfigs";
import { KivLevel3DrillConfigs } from "./level3/KivLevel3DrillConfigs";
import { KivLevel4DrillConfigs } from "./level4/KivLevel4DrillConfigs";

const levels = [KivLevel1DrillConfigs, KivLevel2DrillConfigs, KivLevel3DrillConfigs, KivLevel4DrillConfigs];

export const KivClassicDrillConfigs = {
  /** A new configuration, which the caller may change. Null for a level that Kivrel does not have. */
  getDrillConfig(drill: ClassicModeDrill): DrillConfig | null {
    return levels[drill.level - 1]?.getDrillConfig(drill) ?? null;
  },
};
