import type { Attempt } from "../Attempt";
import { getTapLatencyNanos } from "../tapTiming";
import type { ImitationClicks } from "./ImitationClicks";

/** The listener that is told how the attempts go. */
interface AttemptListener {
  onTapsMatched(): void;
  onAttemptOver(attempt: Attempt): void;
}

/** The attempts that follow one playing of a question, for as long as the user goes on tapping. */
export class ImitationAttempts {
  /** The one under way or else the last one: its marks stay until the next begins. */
  latest?: Attempt;
  hasOneFailed = false;
  private isUnderWay = false;
  private readonly waitingTaps: number[] = [];

  constructor(
    private readonly clicks: ImitationClicks,
    private readonly soundLatencyNanos: number,
    private readonly listener: AttemptListener,
  ) {}

  tap(timeNanos: number): void {
    this.waitingTaps.push(timeNanos - getTapLatencyNanos());
  }

  /** To be called at short intervals. */
  tick(nowNanos: number): void {
    this.matchTaps();
    const attempt = this.latest;
    if (attempt && this.isUnderWay && this.isOver(attempt, nowNanos)) {
      this.isUnderWay = false;
      this.hasOneFailed ||= !attempt.isCorrect();
      this.listener.onAttemptOver(attempt);
      // The next one may have begun already, and the clicks have to know before they go on.
      this.matchTaps();
    }
    this.clicks.keepAhead(nowNanos);
  }

  private matchTaps(): void {
    const [firstTap] = this.waitingTaps;
    if (firstTap === undefined) return;
    if (!this.isUnderWay) this.latest = this.clicks.beginAttempt(firstTap);
    this.isUnderWay = true;
    const attempt = this.latest!;
    const { nonSilentTimecodes: notes, startNanos, endNanos } = attempt;
    const boundary = { lastNanos: notes.at(-1)!, nextNanos: endNanos + notes[0]! - startNanos };
    if (attempt.takeTaps(this.waitingTaps, boundary)) this.listener.onTapsMatched();
  }

  private isOver(attempt: Attempt, nowNanos: number): boolean {
    const hasEnded = nowNanos >= attempt.endNanos + Math.max(getTapLatencyNanos(), this.soundLatencyNanos);
    return hasEnded && !attempt.canStillBeMet(nowNanos);
  }
}
