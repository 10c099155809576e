import { debugLogging } from "../../../core/build";
import { Log } from "../../../core/errors/Log";
import { beatNanos, type Clicks } from "./Clicks";

/**
 * Taps that come later and later, or earlier and earlier, by more than this from one click to the next have a tempo of
 * their own. An unsteady hand stays below it, and half of 3 % is already more.
 */
const mostDriftNanos = 12_000_000;
/** So many clicks need a tap of their own: a finger that only hammers meets two or three. */
const fewestClicks = 6;
/** Taps that lie farther apart than this, outliers aside, have not followed the clicks at all. */
const mostSpreadNanos = 180_000_000;

/** How long after the moment for which a click is written its tap came. Before it: negative. */
interface Delay {
  readonly click: number;
  readonly nanos: number;
}

/**
 * The average distance of the taps from the moments for which their clicks are written: the way of the sound and the
 * user's own habit together. Undefined when the taps did not follow the clicks: the average would say nothing.
 */
export function measureTapLatency(taps: readonly number[], clicks: Clicks): number | undefined {
  const delays = findDelays(taps, clicks);
  if (delays.length < fewestClicks || Math.abs(measureDrift(delays)) > mostDriftNanos) return undefined;
  const kept = withoutOutliers(delays.map(({ nanos }) => nanos));
  if (kept.at(-1)! - kept[0]! > mostSpreadNanos) return undefined;
  const distances = withoutOutliers(delays.map(({ nanos }) => Math.abs(nanos)));
  return Math.round(distances.reduce((sum, distance) => sum + distance, 0) / distances.length);
}

function findDelays(taps: readonly number[], clicks: Clicks): Delay[] {
  const delays: Delay[] = [];
  for (let click = 0; click < clicks.count; click++) {
    const written = clicks.startNanos + click * beatNanos;
    const heard = written + clicks.soundLatencyNanos;
    const distanceToHeard = (tap: number) => Math.abs(tap - heard);
    // A click has one tap, the nearest: a finger that bounces, or two keys pressed at once, must not count for the next.
    const [tap] = taps
      .filter((time) => distanceToHeard(time) < beatNanos / 2)
      .toSorted((one, other) => distanceToHeard(one) - distanceToHeard(other));
    if (tap === undefined) continue;
    if (debugLogging) Log.D(`User input. Beat = ${click + 1}, delta = ${Math.abs(tap - written)}`);
    delays.push({ click, nanos: tap - written });
  }
  return delays;
}

/** By how much the delay grows from click to click: the median of what any two taps say, so that wild ones do not count. */
function measureDrift(delays: readonly Delay[]): number {
  const drifts = delays
    .flatMap((one, i) => delays.slice(i + 1).map((other) => (other.nanos - one.nanos) / (other.click - one.click)))
    .toSorted((one, other) => one - other);
  const middle = Math.floor(drifts.length / 2);
  return (drifts[middle]! + drifts.at(-middle - 1)!) / 2;
}

/** In order, without a fifth of the values at either end. */
function withoutOutliers(values: readonly number[]): number[] {
  const outliers = Math.floor(values.length / 5);
  return values.toSorted((one, other) => one - other).slice(outliers, values.length - outliers);
}
