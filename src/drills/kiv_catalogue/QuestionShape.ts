import type { KIVDrillType } from "../../core/KIVDrillType";
import type { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import type { DrillConfig } from "../rhythm/DrillConfig";
import { isAReadingDrill } from "../rhythm/rhythmDrillTypes";

/** The tempo and the length of a drill's questions. */
export interface QuestionShape {
  /** In beats of the first time signature: dotted ones where it is compound, eighths where it is asymmetric. */
  readonly tempo: number;
  readonly bars: number | readonly [min: number, max: number];
  /** When left out, imitations and dictations aim at the fewest bars allowed. */
  readonly aimedBars?: number;
  /** Rests count as notes. */
  readonly notes: readonly [min: number, max: number];
  readonly mixedMeters?: MixedMetersType;
}

export function applyQuestionShape(config: DrillConfig, type: KIVDrillType, shape: QuestionShape): void {
  const { tempo, bars, aimedBars, notes, mixedMeters } = shape;
  const [minBars, maxBars] = typeof bars === "number" ? [bars, bars] : bars;
  config.tempo = tempo;
  config.minNumberOfBarsPerQuestion = minBars;
  config.maxNumberOfBarsPerQuestion = maxBars;
  config.aimedNumberOfBarsPerQuestion = aimedBars ?? (isAReadingDrill(type) ? 0 : minBars);
  [config.minNumberOfNotes, config.maxNumberOfNotes] = notes;
  if (mixedMeters) config.mixedMetersType = mixedMeters;
}
