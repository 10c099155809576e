const halfWidth = 12;
const places = 1024;
/** Of what the original can hold. At 48,000 samples a second this is 20 kHz, which 44,100 a second can hold too. */
const cutoff = 5 / 6;

/** What each of the samples around a place adds to it, for every fine place between two samples. */
const weights = new Float32Array(places * 2 * halfWidth);
for (let place = 0; place < places; place++) {
  for (let i = 0; i < 2 * halfWidth; i++) {
    const distance = i + 1 - halfWidth - place / places;
    const angle = Math.PI * distance * cutoff;
    const wave = angle === 0 ? 1 : Math.sin(angle) / angle;
    const nearness = 0.5 + 0.5 * Math.cos((Math.PI * distance) / halfWidth);
    weights[place * 2 * halfWidth + i] = cutoff * wave * nearness;
  }
}

/** Reads the samples from `start` on in steps that need not be whole. There must be some more of them on both sides. */
export function resample(samples: Float32Array, start: number, step: number, length: number): Float32Array {
  const result = new Float32Array(length);
  for (let i = 0; i < length; i++) {
    const at = start + i * step + 0.5 / places;
    const whole = Math.floor(at);
    const first = whole + 1 - halfWidth;
    const row = Math.floor((at - whole) * places) * 2 * halfWidth;
    // Two sums, because a processor adds to the second while it still waits for the first.
    let even = 0;
    let odd = 0;
    for (let n = 0; n < 2 * halfWidth; n += 2) {
      even += samples[first + n]! * weights[row + n]!;
      odd += samples[first + n + 1]! * weights[row + n + 1]!;
    }
    result[i] = even + odd;
  }
  return result;
}
