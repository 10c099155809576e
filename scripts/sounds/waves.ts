import { soundRate } from "./soundRate";

/** One of the pure waves that make up a note. It begins at once and dies away by itself. */
export interface Wave {
  hertz: number;
  strength: number;
  /** Where in its turn it begins, in radians. */
  phase: number;
  /** How many decibels it loses each second. */
  fading: number;
}

/** Far below what a file of 16 bits can hold. */
const silence = 1e-6;

/** For how many frames there is something to hear of a wave. */
export function countFrames({ strength, fading }: Wave): number {
  const lostDecibels = 20 * Math.log10(Math.max(1, strength / silence));
  return Math.ceil((lostDecibels / fading) * soundRate);
}

export function addWave(samples: Float32Array, wave: Wave): void {
  const { hertz, strength, phase, fading } = wave;
  const frames = Math.min(samples.length, countFrames(wave));
  // A pointer that turns and shrinks a little with each sample: far quicker than a sine for each.
  const shrinking = 10 ** (-fading / soundRate / 20);
  const turn = (2 * Math.PI * hertz) / soundRate;
  const cosine = shrinking * Math.cos(turn);
  const sine = shrinking * Math.sin(turn);
  let x = strength * Math.cos(phase);
  let y = strength * Math.sin(phase);
  for (let i = 0; i < frames; i++) {
    samples[i]! += x;
    const nextX = x * cosine - y * sine;
    y = x * sine + y * cosine;
    x = nextX;
  }
}

/** Lets a stretch of samples rise from zero and sink to zero, so that its waves can be told apart by `findWave`. */
export function taper(samples: Float32Array): Float32Array {
  return samples.map((sample, i) => sample * (1 - Math.cos((2 * Math.PI * i) / samples.length)));
}

/** How strong a wave of this frequency is in the middle of a tapered stretch, and where in its turn it is there. */
export function findWave(tapered: Float32Array, hertz: number): Pick<Wave, "strength" | "phase"> {
  const turn = (2 * Math.PI * hertz) / soundRate;
  const cosine = Math.cos(turn);
  const sine = Math.sin(turn);
  let pointerX = Math.cos((-turn * tapered.length) / 2);
  let pointerY = Math.sin((-turn * tapered.length) / 2);
  let x = 0;
  let y = 0;
  for (const sample of tapered) {
    x += sample * pointerX;
    y -= sample * pointerY;
    const nextX = pointerX * cosine - pointerY * sine;
    pointerY = pointerX * sine + pointerY * cosine;
    pointerX = nextX;
  }
  return { strength: (2 * Math.hypot(x, y)) / tapered.length, phase: Math.atan2(y, x) };
}
