import { Interval } from "../../../music/pitch/Interval";
import type { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import type { IntervalQuality } from "../../../music/pitch/IntervalQuality";
import { MusicItemNames } from "../../../music/pitch/MusicItemNames";
import type { Note } from "../../../music/pitch/Note";
import type { DrillItemStatistics, Split } from "../../run/DrillItemStatistics";
import { countItem } from "./countItem";
import { Direction } from "../Direction";

// What the drills on intervals have in common, whether they are heard or read.

/** The parts of an answer where there are too many intervals for one wheel. */
export interface IntervalHalves {
  readonly number: IntervalNumber;
  readonly quality: IntervalQuality;
}

/** The note at the other end of an interval. Gives nothing where it would need a third accidental. */
export function spell(note: Note, interval: Interval, side: Direction): Note | undefined {
  try {
    return side === Direction.Down
      ? Interval.addDescendingInterval(note, interval.getNumber(), interval.getQuality())
      : interval.addTo(note);
  } catch {
    return undefined;
  }
}

export function countInterval(
  items: Record<string, DrillItemStatistics>,
  interval: Interval,
  isCorrect: boolean,
  splits?: readonly Split[],
): void {
  const name = MusicItemNames.getIntervalMarkup(interval);
  countItem(items, { key: interval.toString(), name, sortOrder: interval.getId() }, isCorrect, splits);
}
