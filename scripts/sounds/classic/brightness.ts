import { getPitch } from "../getPitch";
import { getSmoothing } from "../getSmoothing";
import { soundRate } from "../soundRate";
import type { Voicing } from "./Instrument";
import { placeInRange } from "./placeInRange";

/** The stroke itself comes before. */
const judgedFromSeconds = 0.05;
const judgedToSeconds = 0.55;

/** How many octaves the average of a note's sound lies above its pitch. */
export function measureBrightness(samples: Float32Array, key: number): number {
  const end = Math.min(samples.length, Math.round(judgedToSeconds * soundRate));
  let power = 0;
  let powerOfSlope = 0;
  for (let i = Math.round(judgedFromSeconds * soundRate); i < end; i++) {
    power += samples[i]! ** 2;
    powerOfSlope += (samples[i]! - samples[i - 1]!) ** 2;
  }
  // The higher a wave, the steeper it is.
  const averageHertz = (Math.sqrt(powerOfSlope / power) * soundRate) / (2 * Math.PI);
  return Math.log2(averageHertz / getPitch(key));
}

/** Makes everything above a frequency louder or softer. The change is gradual: one octave below, half of it is heard. */
export function raiseHighSound(samples: Float32Array, hertz: number, decibels: number): Float32Array {
  const smoothing = getSmoothing(hertz);
  const extra = 10 ** (decibels / 20) - 1;
  const result = new Float32Array(samples.length);
  let low = 0;
  for (let i = 0; i < samples.length; i++) {
    low += (samples[i]! - low) * smoothing;
    result[i] = samples[i]! + extra * (samples[i]! - low);
  }
  return result;
}

/** From the third partial on, roughly: the first two carry the pitch and stay. */
const voicedFromPartial = 2.5;

/**
 * Brings a note's brightness to the wanted one, as far as a gentle filter can, like a technician who voices the hammers
 * of a piano. Neighbours would otherwise sound like two instruments.
 */
export function voice(sides: readonly Float32Array[], key: number, voicing: Voicing): Float32Array[] {
  const wantedBrightness = getBrightness(voicing, key);
  const hertz = voicedFromPartial * getPitch(key);
  const beginning = sides[0]!.subarray(0, judgedToSeconds * soundRate);
  let lowest = -voicing.mostDecibels;
  let highest = voicing.mostDecibels;
  while (highest - lowest > 0.1) {
    const tried = (lowest + highest) / 2;
    if (measureBrightness(raiseHighSound(beginning, hertz, tried), key) < wantedBrightness) lowest = tried;
    else highest = tried;
  }
  return sides.map((samples) => raiseHighSound(samples, hertz, lowest));
}

/** On a curve through the three points that are given. */
function getBrightness({ brightness: [lowest, middle, highest] }: Voicing, key: number): number {
  const place = placeInRange(key);
  const bend = 2 * (lowest + highest) - 4 * middle;
  return lowest + (highest - lowest - bend) * place + bend * place ** 2;
}
