import { readFileSync } from "node:fs";
import { join } from "node:path";
import { createMp3Encoder } from "wasm-media-encoders";
import type { Preview } from "./previews";
import { soundRate } from "./soundRate";

const seconds = 7;
const headerBytes = 44;

/** Mixes the sound files of the notes as the app would, and packs the result as MP3. */
export async function mixPreview(folder: string, { notes, channels, volume }: Preview): Promise<Buffer> {
  const sides = [0, 1].map(() => new Float32Array(seconds * soundRate));
  for (const { path, startSeconds } of notes) {
    const bytes = readFileSync(join(folder, path));
    const samples = new Int16Array(new Uint8Array(bytes.subarray(headerBytes)).buffer);
    const start = startSeconds * soundRate;
    const length = Math.min(samples.length / channels, seconds * soundRate - start);
    for (const [side, mix] of sides.entries()) {
      const channel = side % channels;
      for (let i = 0; i < length; i++) mix[start + i]! += (volume * samples[i * channels + channel]!) / 0x8000;
    }
  }
  const encoder = await createMp3Encoder();
  encoder.configure({ sampleRate: soundRate, channels: 2, bitrate: 128 });
  // The encoder reuses its memory, so each piece has to be copied.
  return Buffer.concat([Buffer.from(encoder.encode(sides)), Buffer.from(encoder.finalize())]);
}
