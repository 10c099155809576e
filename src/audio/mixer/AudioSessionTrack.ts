import { AudioSessionItem } from "./AudioSessionItem";
import type { AudioSource } from "./AudioSource";

/** One lane of a session, with a volume of its own. Its items are in the order in which they sound. */
export class AudioSessionTrack {
  private readonly items: AudioSessionItem[] = [];
  private volume = 1;
  private lastFinishedItemIndex = -1;

  constructor(private readonly sampleRate: number) {}

  addItem(
    source: AudioSource,
    timecode: number,
    volume: number,
    pan: number,
    fadeOutStartTimecode: number,
    fadeOutLengthMs: number,
  ): void {
    const last = this.items.at(-1);
    if (last && last.timecode > timecode) {
      throw new Error(
        `AudioSessionItems must be added in tracks sequentially. Trying to add an item at timecode ${timecode} but the last previously added item has been added at timecode ${last.timecode}`,
      );
    }
    this.items.push(
      new AudioSessionItem(source, timecode, volume, pan, fadeOutStartTimecode, fadeOutLengthMs, this.sampleRate),
    );
  }

  getItems(): readonly AudioSessionItem[] {
    return this.items;
  }

  getVolume(): number {
    return this.volume;
  }

  setVolume(volume: number): void {
    this.volume = volume;
  }

  /** The mixer looks only at the items after this one. */
  getLastFinishedItemIndex(): number {
    return this.lastFinishedItemIndex;
  }

  setLastFinishedItemIndex(index: number): void {
    this.lastFinishedItemIndex = index;
  }
}
