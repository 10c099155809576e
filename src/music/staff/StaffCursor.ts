import type { BeatData } from "./BeatData";

/** In canvas pixels. */
interface CursorBox {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/**
 * The mark that follows the beats of a staff while it is played. Times are nanoseconds of the clock that the beats'
 * timecodes were read from.
 */
export class StaffCursor {
  /** A beat that is marked for good, counted from 1. 0 follows the clock. */
  selectedBeat = 0;
  private beats: readonly BeatData[] = [];
  /** How much later than its timecode a beat is heard. */
  private latency = 0;
  private cycling = false;
  private cycleDuration = 0;

  setBeatData(beats: readonly BeatData[], latency: number, cycling: boolean, cycleDuration?: number): void {
    this.beats = beats;
    this.latency = latency;
    this.cycling = cycling;
    this.cycleDuration = cycleDuration ?? beats.reduce((sum, { duration }) => sum + duration, 0);
  }

  /** Whether the mark will still move after this moment. */
  isMoving(now: number): boolean {
    if (this.selectedBeat > 0 || this.beats.length === 0) return false;
    if (this.cycling) return this.cycleDuration > 0;
    return this.beats.some((beat) => now <= this.getStart(beat, 0) + beat.duration);
  }

  /**
   * The place on the canvas, absent between and after the beats. In the last moments of a beat the mark glides to the
   * next one: for `glideDuration`, but for no more than a percentage of the beat.
   */
  getBox(now: number, glideDuration: number, maxGlidePercentage: number): CursorBox | undefined {
    if (this.selectedBeat > 0) return boxBetween(this.beats[this.selectedBeat - 1]);
    const delay = this.getCycleDelay(now);
    const index = this.beats.findIndex((beat) => {
      const start = this.getStart(beat, delay);
      return start <= now && now <= start + beat.duration;
    });
    const beat = this.beats[index];
    const next = this.beats[index + 1];
    if (!beat || !next || next.right <= 0) return boxBetween(beat);

    const longestGlide = maxGlidePercentage > 0 ? (beat.duration * maxGlidePercentage) / 100 : Infinity;
    const glide = Math.min(glideDuration, longestGlide);
    const progress = 1 - (this.getStart(next, delay) - now) / glide;
    return boxBetween(beat, next, progress > 0 ? (1 - Math.cos(progress * Math.PI)) / 2 : 0);
  }

  private getStart({ timecode }: BeatData, delay: number): number {
    return timecode + delay + this.latency;
  }

  /** The length of the rounds that are over. */
  private getCycleDelay(now: number): number {
    const first = this.beats[0];
    if (!this.cycling || !first || this.cycleDuration <= 0) return 0;
    return Math.max(0, Math.floor((now - this.getStart(first, 0)) / this.cycleDuration)) * this.cycleDuration;
  }
}

function boxBetween(beat: BeatData | undefined, next = beat, part = 0): CursorBox | undefined {
  if (!beat || !next) return undefined;
  const between = (edge: "left" | "top" | "right" | "bottom") => beat[edge] + (next[edge] - beat[edge]) * part;
  const x = between("left");
  const y = between("top");
  return { x, y, width: between("right") - x, height: between("bottom") - y };
}
