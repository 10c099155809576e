import { DataStore } from "../../../core/stores/DataStore";
import { RhythmDrillStatus } from "../RhythmDrillStatus";

// A note is written for a moment of the page's clock, in nanoseconds. It is heard, and the cursor reaches it, later by
// the latency of the sound. The tap that meets it arrives later by the latency of the taps, which is taken off again.

/** So long before a rhythm begins, a tap may already be meant for it. */
export const earlyNanos = 250_000_000;
/** A tap that is no farther from a note is surely meant for it, however precise the drill wants it to be. */
export const nearNanos = 150_000_000;

/** The user's latency as the calibration has measured it: the way of the sound and the user's own habit together. */
export const getTapLatencyNanos = () => DataStore.getState().audioLatency;

/** The status that a run moves on to as the first beat of the answer comes near, and then is heard. */
export function advanceStatus(status: RhythmDrillStatus, nanosUntilHeard: number): RhythmDrillStatus {
  if (nanosUntilHeard > earlyNanos || status >= RhythmDrillStatus.WaitingForAnswer) return status;
  return nanosUntilHeard > 0 ? RhythmDrillStatus.AllowingForAnswer : RhythmDrillStatus.WaitingForAnswer;
}

export function areTapsTaken(status: RhythmDrillStatus): boolean {
  return status >= RhythmDrillStatus.AllowingForAnswer && status <= RhythmDrillStatus.Answered;
}
