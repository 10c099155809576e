import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import { AudioSource } from "./AudioSource";
import { AudioSourceStatus } from "./AudioSourceStatus";

/** The sources of an engine, oldest first. One that nobody needs any more takes the next file. */
export class AudioSourcePool {
  private readonly sources: AudioSource[] = [];

  constructor(
    /** In bytes; 0: as much as it takes. Beyond it, sources that may be needed again are reused too. */
    private readonly maximumMemoryToUse: number,
    /** Whether somebody plays a source or means to. */
    private readonly isNeeded: (source: AudioSource) => boolean,
  ) {}

  getAll(): readonly AudioSource[] {
    return this.sources;
  }

  get(ID: string): AudioSource | undefined {
    return this.sources.find((source) => source.getID() === ID);
  }

  /** The source is not loaded yet. */
  add(...file: Parameters<AudioSource["set"]>): AudioSource {
    const [ID] = file;
    const existing = this.get(ID);
    if (existing?.getStatus() === AudioSourceStatus.Error) this.remove(existing);
    else if (existing) throw new Error(`Can't add an audio source that is already added. Audio source ID: ${ID}`);

    const reused = this.findReusable();
    if (reused) {
      reused.set(...file);
      return reused;
    }
    const source = new AudioSource(...file);
    this.sources.push(source);
    return source;
  }

  remove(source: AudioSource): void {
    const place = this.sources.indexOf(source);
    if (place < 0) return;
    source.stopLoading();
    this.sources.splice(place, 1);
  }

  getMemoryUsedByAudioSourceSampleData(): number {
    return this.sources.reduce((sum, source) => sum + source.getTotalSizeInBytes(), 0);
  }

  freeAudioSourcesUnusedChunks(): void {
    for (const source of this.sources) source.freeUnusedChunks();
  }

  private findReusable(): AudioSource | undefined {
    const free = this.sources.filter((source) => !source.isBeingRead() && !this.isNeeded(source));
    const cleared = free.find((source) => source.getStatus() === AudioSourceStatus.Cleared);
    if (cleared || !this.isFull()) return cleared;
    if (free.length === 0) this.freeAudioSourcesUnusedChunks();
    return free[0];
  }

  private isFull(): boolean {
    if (this.maximumMemoryToUse === 0) return false;
    const used = this.getMemoryUsedByAudioSourceSampleData();
    if (debugLogging) {
      const [usedKB, maximumKB] = [used, this.maximumMemoryToUse].map((bytes) => Math.floor(bytes / 1024));
      Log.D(`AudioEngine: Memory used is ${usedKB}/${maximumKB} KB`);
    }
    return used >= this.maximumMemoryToUse;
  }
}
