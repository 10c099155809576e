import type { SampleMemory } from "./SampleMemory";

/** A ring buffer of the last samples written: enough for a file that is read just ahead of what is heard. */
export class SampleRing implements SampleMemory {
  private readonly samples: Int16Array;

  constructor(readonly length: number) {
    this.samples = new Int16Array(length);
  }

  write(samples: Int16Array, position: number): void {
    const place = position % this.length;
    const untilTheEnd = this.length - place;
    this.samples.set(samples.subarray(0, untilTheEnd), place);
    if (samples.length > untilTheEnd) this.samples.set(samples.subarray(untilTheEnd));
  }

  read(destination: Float32Array, position: number, count: number): void {
    const place = position % this.length;
    const untilTheEnd = Math.min(count, this.length - place);
    destination.set(this.samples.subarray(place, place + untilTheEnd));
    if (count > untilTheEnd) destination.set(this.samples.subarray(0, count - untilTheEnd), untilTheEnd);
  }

  getSizeInBytes(): number {
    return this.samples.byteLength;
  }
}
