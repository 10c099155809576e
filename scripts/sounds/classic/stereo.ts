import { centre } from "../balance";
import { getSmoothing } from "../getSmoothing";
import { soundRate } from "../soundRate";

const furthestSeconds = 0.001;
/** In samples. A finer search would find nothing that is heard. */
const searchStep = 2;
/** So many samples apart, enough of them are compared. */
const comparedStep = 3;

/**
 * Brings two microphones closer together. They hear a note at different moments, and parts of it then cancel each other
 * when one loudspeaker plays both: so the right side is first moved to where the two agree best. `width` is how much of
 * their difference remains, from 0 to 1.
 */
export function narrow([left, right]: readonly Float32Array[], width: number): Float32Array[] {
  const reach = furthestSeconds * soundRate;
  const end = Math.min(left!.length, soundRate) - reach;
  let lag = 0;
  let bestAgreement = -Infinity;
  for (let tried = -reach; tried <= reach; tried += searchStep) {
    let agreement = 0;
    for (let i = reach; i < end; i += comparedStep) agreement += left![i]! * right![i + tried]!;
    if (agreement > bestAgreement) [bestAgreement, lag] = [agreement, tried];
  }
  const moved = new Float32Array(right!.length);
  moved.set(right!.subarray(Math.max(0, lag), right!.length + Math.min(0, lag)), Math.max(0, -lag));
  const [near, far] = centre([left!, moved]);
  for (let i = 0; i < near!.length; i++) {
    const middle = (near![i]! + far![i]!) / 2;
    const difference = (width * (near![i]! - far![i]!)) / 2;
    near![i] = middle + difference;
    far![i] = middle - difference;
  }
  return [near!, far!];
}

/** Low sound has no direction. */
const spreadFromHertz = 200;
/** Their delays have no common divisor, so they leave no pitch of their own. */
const roomSeconds = [0.0047, 0.0071, 0.0113];
const roomEcho = 0.6;

/**
 * Makes two sides of one, as a small room does. They differ in the note itself, smeared over a few hundredths of a
 * second: that part vanishes when one loudspeaker plays both, and the recording remains as it was.
 */
export function spread(samples: Float32Array, amount: number): Float32Array[] {
  let smeared = samples;
  for (const seconds of roomSeconds) smeared = delayEvenly(smeared, Math.round(seconds * soundRate));
  const smoothing = getSmoothing(spreadFromHertz);
  const left = new Float32Array(samples.length);
  const right = new Float32Array(samples.length);
  let low = 0;
  for (let i = 0; i < samples.length; i++) {
    low += (smeared[i]! - low) * smoothing;
    const difference = amount * (smeared[i]! - low);
    left[i] = samples[i]! + difference;
    right[i] = samples[i]! - difference;
  }
  return centre([left, right]);
}

/** An all-pass filter: it delays each frequency differently, and leaves all as strong as they were. */
function delayEvenly(samples: Float32Array, delay: number): Float32Array {
  const result = new Float32Array(samples.length);
  for (let i = 0; i < samples.length; i++) {
    const before = i < delay ? 0 : samples[i - delay]! + roomEcho * result[i - delay]!;
    result[i] = before - roomEcho * samples[i]!;
  }
  return result;
}
