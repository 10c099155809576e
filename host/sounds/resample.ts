export const halfWidth = 30;
/** Between two samples. A multiple of 147, so that the way from 48,000 samples a second to 44,100 meets them exactly. */
export const places = 8 * 147;
/** The highest frequency that comes through, as a part of what the samples can hold: 20 kHz of 24. */
const usualCutoff = 5 / 6;
/** The steepness of the window below. The overtones that have to go are 80 dB down with it. */
const steepness = 7.9;

/** Worked out when they are first needed, so that the window opens without waiting for them. */
let usualWeights: Float32Array | undefined;

/**
 * Reads the samples from `start` on in steps that need not be whole: at another pitch, or from another rate. What lies
 * outside them is silence.
 */
export function resample(samples: Float32Array, start: number, step: number, length: number): Float32Array {
  // Read much faster, overtones that become too high to be held would come back as wrong ones further down.
  const isFast = step * usualCutoff > 1;
  const weights = isFast ? buildWeights(usualCutoff / step) : getUsualWeights();
  // With silence around them, the loop needs no question whether a sample is there.
  const first = Math.floor(start) - halfWidth;
  const padded = new Float32Array(Math.ceil(length * step) + 2 * halfWidth + 2);
  const taken = samples.subarray(Math.max(0, first), Math.max(0, first + padded.length));
  padded.set(taken, Math.max(0, -first));
  const result = new Float32Array(length);
  for (let i = 0; i < length; i++) {
    const at = start - first + i * step + 0.5 / places;
    const whole = Math.floor(at);
    const from = whole + 1 - halfWidth;
    const row = Math.floor((at - whole) * places) * 2 * halfWidth;
    // Four sums, because a processor adds to the others while it still waits for the first.
    let sum = 0;
    let second = 0;
    let third = 0;
    let fourth = 0;
    for (let n = 0; n < 2 * halfWidth; n += 4) {
      sum += padded[from + n]! * weights[row + n]!;
      second += padded[from + n + 1]! * weights[row + n + 1]!;
      third += padded[from + n + 2]! * weights[row + n + 2]!;
      fourth += padded[from + n + 3]! * weights[row + n + 3]!;
    }
    result[i] = sum + second + third + fourth;
  }
  return result;
}

/** The weights for steps at which no overtone has to go: for each place, a row with one for every sample around it. */
export function getUsualWeights(): Float32Array {
  return (usualWeights ??= buildWeights(usualCutoff));
}

/** Builds the weights of the samples around a place, for every place between two samples. */
function buildWeights(cutoff: number): Float32Array {
  const weights = new Float32Array(places * 2 * halfWidth);
  for (let place = 0; place < places; place++) {
    for (let i = 0; i < 2 * halfWidth; i++) {
      const distance = i + 1 - halfWidth - place / places;
      const angle = Math.PI * distance * cutoff;
      const wave = angle === 0 ? 1 : Math.sin(angle) / angle;
      weights[place * 2 * halfWidth + i] = cutoff * wave * weighDistance(distance / halfWidth);
    }
  }
  return weights;
}

/** Kaiser's window: 1 at the place itself, and nearly 0 at the last samples that are still counted. */
function weighDistance(distance: number): number {
  return bessel(steepness * Math.sqrt(Math.max(0, 1 - distance ** 2))) / bessel(steepness);
}

/** The modified Bessel function of the first kind and order 0. */
function bessel(x: number): number {
  let sum = 1;
  for (let term = 1, k = 1; term > sum * 1e-12; k++) {
    term *= (x / 2 / k) ** 2;
    sum += term;
  }
  return sum;
}
