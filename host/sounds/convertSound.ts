import { setImmediate } from "node:timers/promises";
import { resample } from "./resample";

const headerBytes = 44;
const bytesPerSample = 2;

/** Converted in one go. That takes a few milliseconds, and nobody notices when the host answers so much later. */
const framesPerPiece = 147 * 64;

/**
 * Brings a WAV file of 16-bit samples to another rate. Unless it is told its new length, it lasts as long as before. What
 * is longer ends in silence.
 */
export async function convertSound(file: Buffer, rate: number, newFrames?: number): Promise<Buffer> {
  const channels = file.readUInt16LE(22);
  const step = file.readUInt32LE(24) / rate;
  const samples = new Int16Array(new Uint8Array(file.subarray(headerBytes)).buffer);
  const frames = newFrames ?? Math.round(samples.length / channels / step);
  const result = new Int16Array(frames * channels);
  for (let channel = 0; channel < channels; channel++) {
    const side = new Float32Array(samples.length / channels);
    for (let i = 0; i < side.length; i++) side[i] = samples[i * channels + channel]!;
    for (let first = 0; first < frames; first += framesPerPiece) {
      const piece = resample(side, first * step, step, Math.min(framesPerPiece, frames - first));
      for (let i = 0; i < piece.length; i++)
        result[(first + i) * channels + channel] = Math.max(-0x8000, Math.min(0x7fff, Math.round(piece[i]!)));
      await setImmediate();
    }
  }
  const header = Buffer.from(file.subarray(0, headerBytes));
  header.writeUInt32LE(headerBytes - 8 + result.byteLength, 4);
  header.writeUInt32LE(rate, 24);
  header.writeUInt32LE(rate * channels * bytesPerSample, 28);
  header.writeUInt32LE(result.byteLength, 40);
  return Buffer.concat([header, Buffer.from(result.buffer)]);
}
