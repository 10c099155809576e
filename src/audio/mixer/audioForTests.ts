import { vi } from "vitest";
import { SoundBankStorage } from "../banks/SoundBankStorage";
import type { AudioEngine } from "./AudioEngine";

/** For tests that listen: what an engine plays, without a loudspeaker and much faster than one. */

/** Stands in for the database of sound banks. The samples of a file are asked for by its name. */
export function stubSoundFiles(getSamples: (filename: string) => ArrayLike<number> | undefined): void {
  vi.spyOn(SoundBankStorage, "getAudioDataBlob").mockImplementation(async (source) => {
    const samples = getSamples(source.getFilename());
    if (!samples) throw new Error(`No such file: ${source.getFilename()}`);
    return new Blob([new Uint8Array(44), Int16Array.from(samples)]);
  });
}

export interface Recording {
  readonly left: Float32Array;
  readonly right: Float32Array;
}

/** Needs fake timers. They go on by a buffer at a time, as the clock does while the engine plays. */
export async function recordAudio(engine: AudioEngine, seconds: number): Promise<Recording> {
  const rate = engine.getOutputSampleRate();
  const framesPerBuffer = engine.getBufferSizeInFrames();
  const buffers = Math.ceil((seconds * rate) / framesPerBuffer);
  const left = new Float32Array(buffers * framesPerBuffer);
  const right = new Float32Array(buffers * framesPerBuffer);
  for (let start = 0; start < left.length; start += framesPerBuffer) {
    const end = start + framesPerBuffer;
    engine.giveUpQueue(0);
    engine.renderAudio(left.subarray(start, end), right.subarray(start, end), performance.now() * 1_000_000);
    await vi.advanceTimersByTimeAsync((framesPerBuffer * 1000) / rate);
  }
  return { left, right };
}
