import { getUsualWeights, halfWidth, places } from "./resample";

/** Samples a second: of every sound that is made, and of what becomes of it here. */
export const madeRate = 48_000;
export const otherRate = 44_100;

/** So many frames at each rate last equally long, and their first ones fall together. */
const [madePeriod, otherPeriod] = [madeRate / 300, otherRate / 300];

const headerBytes = 44;
const bytesPerSample = 2;

/**
 * Brings a WAV file of 16-bit samples to the other rate. Unless it is told its new length, it lasts as long as before.
 * What is longer ends in silence.
 */
export function convertSound(file: Buffer, newFrames?: number): Buffer {
  const channels = file.readUInt16LE(22);
  const samples = new Int16Array(new Uint8Array(file.subarray(headerBytes)).buffer);
  const frames = newFrames ?? Math.round((samples.length / channels / madePeriod) * otherPeriod);
  const [madeStep, otherStep] = [madePeriod * channels, otherPeriod * channels];
  // Four periods at a time: frames that are whole periods apart have the same weights, and need them read only once.
  const groups = Math.ceil(frames / otherPeriod / 4);
  // With silence around the samples, the loop needs no question whether one is there.
  const padded = new Float32Array(Math.max(4 * groups * madeStep, samples.length) + 2 * halfWidth * channels);
  padded.set(samples, (halfWidth - 1) * channels);
  const weights = getUsualWeights();
  const converted = Buffer.alloc(headerBytes + 4 * groups * otherStep * bytesPerSample);
  const result = new Int16Array(converted.buffer, headerBytes);
  for (let group = 0; group < groups; group++) {
    for (let i = 0; i < otherStep; i++) {
      const channel = i % channels;
      const place = (((i - channel) / channels) * madePeriod) / otherPeriod;
      const whole = Math.floor(place);
      const row = Math.round((place - whole) * places) * 2 * halfWidth;
      let from = 4 * group * madeStep + whole * channels + channel;
      let sum = 0;
      let second = 0;
      let third = 0;
      let fourth = 0;
      for (let n = 0; n < 2 * halfWidth; n++) {
        const weight = weights[row + n]!;
        sum += padded[from]! * weight;
        second += padded[from + madeStep]! * weight;
        third += padded[from + 2 * madeStep]! * weight;
        fourth += padded[from + 3 * madeStep]! * weight;
        from += channels;
      }
      const to = 4 * group * otherStep + i;
      result[to] = toSample(sum);
      result[to + otherStep] = toSample(second);
      result[to + 2 * otherStep] = toSample(third);
      result[to + 3 * otherStep] = toSample(fourth);
    }
  }
  const dataBytes = frames * channels * bytesPerSample;
  file.copy(converted, 0, 0, headerBytes);
  converted.writeUInt32LE(headerBytes - 8 + dataBytes, 4);
  converted.writeUInt32LE(otherRate, 24);
  converted.writeUInt32LE(otherRate * channels * bytesPerSample, 28);
  converted.writeUInt32LE(dataBytes, 40);
  return converted.subarray(0, headerBytes + dataBytes);
}

/** Rounds by way of single precision, in which all samples are until they are written. */
function toSample(sum: number): number {
  // `Math.round` would take a sixth of the whole time.
  return Math.max(-0x8000, Math.min(0x7fff, Math.floor(Math.fround(sum) + 0.5)));
}
