import { clamp } from "../../core/utils/numbers";

const minuteNanos = 60_000_000_000;
const intervalsAveraged = 5;
/** A beat that differs from the newest by more than this share of it belongs to another tempo. */
const tolerance = 0.1;

/** Finds the tempo at which someone taps. */
export class TapTempo {
  private lastTapNanos = -Infinity;
  /** The newest first. */
  private intervalsNanos: number[] = [];

  constructor(
    private readonly minTempo: number,
    private readonly maxTempo: number,
  ) {}

  /** In beats a minute. Absent at the first tap, and after a pause longer than a beat of the slowest tempo. */
  tap(timeNanos: number): number | undefined {
    const newest = timeNanos - this.lastTapNanos;
    this.lastTapNanos = timeNanos;
    if (newest > minuteNanos / this.minTempo) {
      this.intervalsNanos = [];
      return undefined;
    }
    this.intervalsNanos = [newest, ...this.intervalsNanos].slice(0, intervalsAveraged);
    const firstOther = this.intervalsNanos.findIndex((interval) => Math.abs(newest - interval) > newest * tolerance);
    const steady = firstOther < 0 ? this.intervalsNanos : this.intervalsNanos.slice(0, firstOther);
    const mean = Math.round(steady.reduce((sum, interval) => sum + interval) / steady.length);
    const hundredths = Math.round((minuteNanos * 100) / mean);
    return clamp(Math.round(hundredths / 100), this.minTempo, this.maxTempo);
  }
}
