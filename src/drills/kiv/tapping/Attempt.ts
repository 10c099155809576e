import { debugLogging } from "../../../core/build";
import { Log } from "../../../core/errors/Log";
import type { Staff } from "../../../music/staff/Staff";
import type { DrillConfig } from "../../rhythm/DrillConfig";
import type { DrillFeedback } from "./DrillFeedback";
import { getDueNote, matchTap } from "./matchTap";
import { earlyNanos, getTapLatencyNanos, nearNanos } from "./tapTiming";

/** The two moments between which a tap has to choose where one attempt ends and the next begins. */
interface Boundary {
  readonly lastNanos: number;
  readonly nextNanos: number;
}

/** One voice of a staff, tapped once from a given moment on. */
export class Attempt {
  /** When each note value starts, rests and tied notes too. */
  readonly timecodes: readonly number[];
  /** When each note is struck. */
  readonly nonSilentTimecodes: readonly number[];
  readonly endNanos: number;
  readonly feedbacks: DrillFeedback[] = [];
  private readonly limitMs: number;

  constructor(
    staff: Staff,
    readonly voice: number,
    readonly startNanos: number,
    { swingEighths, timeLimit }: DrillConfig,
  ) {
    const timing = { voice, startNanos, swing: swingEighths };
    this.timecodes = staff.getElementTimecodes(timing).timecodes;
    this.nonSilentTimecodes = staff.getElementTimecodes({ ...timing, notesOnly: true }).timecodes;
    this.endNanos = startNanos + staff.getDuration();
    this.limitMs = timeLimit;
  }

  /**
   * Takes its own taps from the front of those that wait, and tells whether there were any. Without a boundary nothing
   * follows, and all are its own.
   */
  takeTaps(waitingTaps: number[], boundary?: Boundary): boolean {
    const { nonSilentTimecodes: notes, feedbacks } = this;
    const count = feedbacks.length;
    while (waitingTaps.length > 0 && notes.length > 0) {
      if (boundary && this.isMeantForNext(waitingTaps[0]!, boundary)) break;
      const feedback = matchTap(waitingTaps.shift()!, notes, feedbacks, this.limitMs);
      if (debugLogging) Log.D(`userInput[${feedbacks.length}] delta: ${feedback.delta / 1_000_000} ms`);
      feedbacks.push(feedback);
    }
    return feedbacks.length > count;
  }

  /** Whether a good tap may still be on its way. After a short last note that can be beyond the end of the staff. */
  canStillBeMet(nowNanos: number): boolean {
    const lastNoteNanos = this.nonSilentTimecodes.at(-1) ?? -Infinity;
    return nowNanos - getTapLatencyNanos() <= lastNoteNanos + this.limitMs * 1_000_000;
  }

  /** Every note was met, in order, and there was no other tap. */
  isCorrect(): boolean {
    return (
      this.feedbacks.length === this.nonSilentTimecodes.length &&
      this.feedbacks.every(({ correct, noteValueIndex }, index) => correct && noteValueIndex === index)
    );
  }

  private isMeantForNext(tapNanos: number, { lastNanos, nextNanos }: Boundary): boolean {
    if (tapNanos < this.endNanos - earlyNanos) return false;
    const toLast = Math.abs(tapNanos - lastNanos);
    const toNext = Math.abs(tapNanos - nextNanos);
    // The nearer side gets it, unless the other one is near too and still lacks its tap.
    const isComplete = getDueNote(this.feedbacks) === this.nonSilentTimecodes.length;
    return toNext < toLast ? isComplete || toLast > nearNanos : isComplete && toNext <= nearNanos;
  }
}
