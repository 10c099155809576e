import { soundRate } from "../soundRate";
import { decibelsAfterSecond } from "./evenDecay";

/** How fast a string is silent once its damper lies on it, in decibels a second. */
const damperFading = 190;

/** The app fades a note out as long as its release fades in. */
const releaseFadeInFrames = 0.016 * soundRate;
const releaseSeconds = 0.5;
/** The release is taken from this moment of its note. Short notes are brighter by then, and long ones duller. */
const releasedAtSeconds = 1;

/** Lets a key go: from then on the string is damped. */
export function letGo(samples: Float32Array, heldSeconds: number): Float32Array {
  const heldFrames = heldSeconds * soundRate;
  return samples.map((sample, i) => (i < heldFrames ? sample : sample * dampAfter(i - heldFrames)));
}

/** Cuts out the sound after a note has been let go, as loud as if it were the beginning: the app makes it softer. */
export function cutRelease(note: Float32Array): Float32Array {
  const start = releasedAtSeconds * soundRate;
  const sinceStruck = 10 ** ((-decibelsAfterSecond * releasedAtSeconds) / 20);
  return note.slice(start, start + releaseSeconds * soundRate).map((sample, i) => {
    const fadeIn = i < releaseFadeInFrames ? Math.sin((Math.PI * i) / (2 * releaseFadeInFrames)) : 1;
    return sample * sinceStruck * fadeIn * dampAfter(i);
  });
}

const dampAfter = (frames: number) => 10 ** ((-damperFading * frames) / soundRate / 20);
