import { debugLogging } from "../../../core/build";
import { Log } from "../../../core/errors/Log";
import { beatNanos, type Clicks } from "./Clicks";

/**
 * Taps that come later and later, or earlier and earlier, by more than this from one click to the next have a tempo of
 * their own, unless they only scatter so much. Half of 3 % is already more.
 */
const mostDriftNanos = 12_000_000;
/** So many clicks need a tap of their own: a finger that only hammers meets two or three. */
const fewestClicks = 6;
/** So far apart may lie what remains of 100 taps without the outliers. The fewer there are, the closer they have to lie. */
const spreadOfHundredNanos = 800_000_000;

/** How long after the moment for which a click is written its tap came. Before it: negative. */
interface Delay {
  readonly click: number;
  readonly nanos: number;
}

/**
 * By how much the taps come later, on average, than the moments for which their clicks are written: the way of the sound
 * and the user's own habit together. Undefined when the taps did not follow the clicks: the average would say nothing.
 * Those of an unsteady hand lie on both sides of it, and show it all the same once there are enough.
 */
export function measureTapLatency(taps: readonly number[], clicks: Clicks): number | undefined {
  const delays = findDelays(taps, clicks);
  if (delays.length < fewestClicks || hasOwnTempo(delays)) return undefined;
  const kept = withoutOutliers(delays.map(({ nanos }) => nanos));
  // Of many taps to a click, one is always near it. So the more there are, the less the nearest ones may scatter.
  const mostSpreadNanos = (spreadOfHundredNanos * delays.length) / Math.sqrt(100 * taps.length);
  if (measureSpread(kept) > mostSpreadNanos) return undefined;
  return Math.round(kept.reduce((sum, nanos) => sum + nanos, 0) / kept.length);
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

function hasOwnTempo(delays: readonly Delay[]): boolean {
  const drift = measureDrift(delays);
  const scatter = measureSpread(withoutOutliers(delays.map(({ click, nanos }) => nanos - drift * click)));
  // Taps that only scatter seldom drift by more than this.
  const driftByChance = (2 * scatter) / delays.length ** 1.5;
  return Math.abs(drift) > Math.max(mostDriftNanos, driftByChance);
}

/** By how much the delay grows from click to click: the median of what any two taps say, so that wild ones do not count. */
function measureDrift(delays: readonly Delay[]): number {
  const drifts = delays
    .flatMap((one, i) => delays.slice(i + 1).map((other) => (other.nanos - one.nanos) / (other.click - one.click)))
    .toSorted((one, other) => one - other);
  const middle = Math.floor(drifts.length / 2);
  return (drifts[middle]! + drifts.at(-middle - 1)!) / 2;
}

const measureSpread = (ordered: readonly number[]) => ordered.at(-1)! - ordered[0]!;

/** In order, without a fifth of the values at either end. */
function withoutOutliers(values: readonly number[]): number[] {
  const outliers = Math.floor(values.length / 5);
  return values.toSorted((one, other) => one - other).slice(outliers, values.length - outliers);
}
