import type { SampleMemory } from "./SampleMemory";

const samplesPerChunk = 4096;

/** Keeps a whole file. It grows without copying, and what it has grown to serves the next file too. */
export class SampleChunks implements SampleMemory {
  private readonly chunks: Int16Array[] = [];

  write(samples: Int16Array, position: number): void {
    for (let done = 0; done < samples.length;) {
      const place = (position + done) % samplesPerChunk;
      const chunk = (this.chunks[Math.floor((position + done) / samplesPerChunk)] ??= new Int16Array(samplesPerChunk));
      const part = samples.subarray(done, done + samplesPerChunk - place);
      chunk.set(part, place);
      done += part.length;
    }
  }

  read(destination: Float32Array, position: number, count: number): void {
    for (let done = 0; done < count;) {
      const place = (position + done) % samplesPerChunk;
      const end = Math.min(place + count - done, samplesPerChunk);
      const chunk = this.chunks[Math.floor((position + done) / samplesPerChunk)]!;
      destination.set(chunk.subarray(place, end), done);
      done += end - place;
    }
  }

  /** Gives back what lies beyond the first samples. */
  trim(numberOfSamples: number): void {
    this.chunks.length = Math.min(this.chunks.length, Math.ceil(numberOfSamples / samplesPerChunk));
  }

  getSizeInBytes(): number {
    return this.chunks.length * samplesPerChunk * Int16Array.BYTES_PER_ELEMENT;
  }
}
