import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { listRange } from "../../../core/utils/listNumbers";
import { clamp } from "../../../core/utils/numbers";

const speeds = AppConfig[AppId.ZAV].speed;
const msPerMinute = 60_000;

/** Turns a tempo into the speed that a drill stores: whole ms from one note to the next. */
export const getSpeedOfTempo = (notesPerMinute: number): number => Math.round(msPerMinute / notesPerMinute);

const getTempoOfSpeed = (speedMs: number) => Math.round(msPerMinute / speedMs);

/** In notes per minute. Fast tempos lie less than a ms apart, so only those are offered that come back as they were stored. */
export const offeredTempos: readonly number[] = listRange(
  getTempoOfSpeed(speeds.max),
  getTempoOfSpeed(speeds.min),
).filter((tempo) => getTempoOfSpeed(getSpeedOfTempo(tempo)) === tempo);

/** Where a drill's speed stands among the offered tempos; at the nearer end, for one that lies beyond them. */
export function getTempoPlace(speedMs: number): number {
  return offeredTempos.indexOf(getTempoOfSpeed(clamp(speedMs, speeds.min, speeds.max)));
}
