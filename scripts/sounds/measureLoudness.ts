const earSeconds = 1 / 8;
/** In hertz. */
const highSoundFrom = 1500;
/** Adds 4 dB. */
const highSoundExtra = 0.585;

/** Of the loudest moment. The ear takes in an eighth of a second at a time, and high sound as louder. */
export function measureLoudness(sides: readonly Float32Array[], rate: number): number {
  const smoothing = 1 - Math.exp((-2 * Math.PI * highSoundFrom) / rate);
  const power = new Float32Array(sides[0]!.length);
  for (const samples of sides) {
    let low = 0;
    for (let i = 0; i < samples.length; i++) {
      const sample = samples[i]!;
      low += (sample - low) * smoothing;
      power[i]! += (sample + highSoundExtra * (sample - low)) ** 2 / sides.length;
    }
  }
  let level = 0;
  let loudest = 0;
  for (const now of power) {
    level += (now - level) / (rate * earSeconds);
    loudest = Math.max(loudest, level);
  }
  return Math.sqrt(loudest);
}
