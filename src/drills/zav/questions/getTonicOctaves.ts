import { DrillMode } from "../../../core/DrillMode";
import { hasReached } from "./hasReached";
import type { OctaveRange, ZAVDrillConfig } from "../ZAVDrillConfig";
import type { ZAVDrillState } from "../ZAVDrillState";

/** In which octaves the questions of a type begin, and from when on they come from further away. */
interface TonicRange {
  readonly usual: OctaveRange;
  readonly wide: OctaveRange;
  /** The part of a classic drill after which questions come from the wide range. */
  readonly widePercent: number;
  /** In an arcade drill, which knows no end. */
  readonly wideArcadeQuestions: number;
}

/** Custom drills have a range of their own. */
export function getTonicOctaves(
  { usual, wide, widePercent, wideArcadeQuestions }: TonicRange,
  state: ZAVDrillState,
  config: ZAVDrillConfig & OctaveRange,
): OctaveRange {
  switch (config.drillMode) {
    case DrillMode.Classic:
      return hasReached(widePercent, state, config) ? wide : usual;
    case DrillMode.Easy:
      return usual;
    case DrillMode.Arcade:
      return state.stats.numberOfQuestions >= wideArcadeQuestions ? wide : usual;
    default:
      return config;
  }
}
