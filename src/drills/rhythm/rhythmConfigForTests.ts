import type { KIVDrillType } from "../../core/KIVDrillType";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { parseItems, parseTimeSignature } from "../../music/rhythm/rhythmNotation";
import { DrillConfig } from "./DrillConfig";

/** Elements are given with their weights; "!" makes one mandatory. */
export function configOf(
  type: KIVDrillType,
  meters: string[],
  weights: Record<string, number>,
  options: Partial<DrillConfig> = {},
): DrillConfig {
  const config = Object.assign(DrillConfig.getDefaultConfig(type), { tempo: 60 }, options);
  for (const meter of meters.map(parseTimeSignature)) {
    config.addTimeSignature(meter);
    for (const [text, weight] of Object.entries(weights)) {
      config.addRhythmElement(
        meter,
        new RhythmElement(...parseItems(text.replace("!", ""))),
        weight,
        text.includes("!"),
      );
    }
  }
  return config;
}
