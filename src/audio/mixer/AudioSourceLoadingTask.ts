import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import { sleep, uptimeMilliseconds } from "../../core/utils/time";
import { SoundBankStorage } from "../banks/SoundBankStorage";
import type { AudioFileLocation } from "./AudioFileLocation";
import { AudioFileType } from "./AudioFileType";
import { LoadMode } from "./LoadMode";

/** The samples of a file begin here. What stands before them is known from the catalogue of the bank. */
const headerLength = 44;
/**
 * Each read takes the database a millisecond or more, however little is read: one should be enough for a note to start.
 * Files that are wanted whole and at once are read in one piece.
 */
const bytesPerRead = 32_768;
export const samplesPerRead = bytesPerRead / Int16Array.BYTES_PER_ELEMENT;

const smoothLoadingSleepMs = 10;
const streamPollMs = 10;

/** The source that a task fills, and tells of its end. Exactly one of the last three is called. */
interface LoadedSource {
  getID(): string;
  getFileType(): AudioFileType;
  getFileLocation(): AudioFileLocation;
  getFilename(): string;
  getNumberOfFramesLoaded(): number;
  getHighestFrameRetrieved(): number;
  /** How many samples a ring has room for; -1 where there is always room. */
  getMaximumNumberOfSamplesThatCanBeAdded(): number;
  addSamples(samples: Int16Array): void;
  onLoaded(): void;
  onLoadingStopped(): void;
  onLoadingError(error: unknown): void;
}

/** Reads the file of a source from the database, as fast as its mode allows. */
export class AudioSourceLoadingTask {
  private mustStop = false;
  private idleTimeMs = 0;

  constructor(
    private readonly source: LoadedSource,
    private loadMode: LoadMode,
    /** How far reading may be ahead of the mixer, in frames. */
    private readonly aheadInFrames: number,
  ) {}

  /** Holds from the next pause on. */
  setLoadMode(loadMode: LoadMode): void {
    this.loadMode = loadMode;
  }

  stop(): void {
    this.mustStop = true;
  }

  async run(): Promise<void> {
    const { source } = this;
    const name = `AudioEngine: AudioSourceLoadingTask for AudioSource ${source.getID()}`;
    const startMs = uptimeMilliseconds();
    if (debugLogging) Log.D(`${name} starts. Loading mode is ${LoadMode[this.loadMode].toUpperCase()}`);
    try {
      if (source.getFileType() !== AudioFileType.WAV) throw new Error(`Unknown file type: ${source.getFileType()}`);
      await this.readWAV();
    } catch (error) {
      Log.E(`${name} has failed. Reason: ${error instanceof Error ? error.message : String(error)}`);
      SoundBankStorage.onUnreadableFile(source);
      source.onLoadingError(error);
      return;
    }
    if (this.mustStop) {
      source.onLoadingStopped();
      return;
    }
    if (debugLogging) Log.D(`${name} took ${uptimeMilliseconds() - startMs} ms, of which ${this.idleTimeMs} ms idle`);
    source.onLoaded();
  }

  private async readWAV(): Promise<void> {
    const file = await SoundBankStorage.getAudioDataBlob(this.source);
    let end = headerLength;
    while (end < file.size && !this.mustStop) {
      const start = end;
      end = this.loadMode === LoadMode.Full ? file.size : start + bytesPerRead;
      const bytes = await file.slice(start, end).arrayBuffer();
      // Platforms that Chromium runs on keep the low byte first, as WAV files do.
      await this.addSamples(new Int16Array(bytes));
    }
  }

  private async addSamples(samples: Int16Array): Promise<void> {
    while (samples.length > 0 && !this.mustStop) {
      const room = this.source.getMaximumNumberOfSamplesThatCanBeAdded();
      const count = room < 0 ? samples.length : Math.min(room, samples.length);
      this.source.addSamples(samples.subarray(0, count));
      samples = samples.subarray(count);
      await this.pause();
    }
  }

  private async pause(): Promise<void> {
    const startMs = uptimeMilliseconds();
    if (this.loadMode === LoadMode.Smooth && !this.mustStop) await sleep(smoothLoadingSleepMs);
    while (this.isFarEnoughAhead()) await sleep(streamPollMs);
    this.idleTimeMs += uptimeMilliseconds() - startMs;
  }

  private isFarEnoughAhead(): boolean {
    const readsAhead = this.loadMode === LoadMode.Progressive || this.loadMode === LoadMode.Stream;
    if (this.mustStop || !readsAhead) return false;
    const { source } = this;
    return source.getHighestFrameRetrieved() < source.getNumberOfFramesLoaded() - this.aheadInFrames;
  }
}
