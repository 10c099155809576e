import type { IntervalHalves } from "../../drills/zav/questions/intervalQuestion";
import type { Interval } from "../../music/pitch/Interval";
import { MusicItemNames } from "../../music/pitch/MusicItemNames";

/** "major third (M3)". */
export function describeInterval(interval: Interval): string {
  return `${MusicItemNames.getIntervalName(interval)} (${MusicItemNames.getIntervalShortName(interval)})`;
}

/** Describes the part that is given so far of an answer on two wheels: "3…" or "M…". */
export function describeHalfInterval({ number, quality }: Partial<IntervalHalves>): string | undefined {
  if (number !== undefined) return `${number + 1}…`;
  return quality === undefined ? undefined : `${MusicItemNames.getIntervalQualityMarkup(quality)}…`;
}
