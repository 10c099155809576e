import { AudioFileLocation } from "./AudioFileLocation";
import { AudioFileType } from "./AudioFileType";
import { AudioSourceLoadingTask, samplesPerRead } from "./AudioSourceLoadingTask";
import { AudioSourceStatus } from "./AudioSourceStatus";
import { ChannelConfiguration } from "./ChannelConfiguration";
import { LoadMode } from "./LoadMode";
import { SampleChunks } from "./SampleChunks";
import type { SampleMemory } from "./SampleMemory";
import { SampleRing } from "./SampleRing";

/** Is told once how the loading of a source ended, unless somebody has stopped it. */
export interface AudioSourceListener {
  onAudioSourceLoaded(source: AudioSource): void;
  onAudioSourceLoadingError(source: AudioSource, error: unknown): void;
}

/**
 * The samples of one file of a sound bank. When the file is no longer wanted, the source, and the memory it has taken,
 * can be `set` to another one.
 */
export class AudioSource {
  private ID!: string;
  private fileType!: AudioFileType;
  private fileLocation!: AudioFileLocation;
  private filename!: string;
  private channelConfiguration!: ChannelConfiguration;
  private fileSampleRate!: number;
  private memorySampleRate!: number;

  private status = AudioSourceStatus.NotLoaded;
  private waitingToBeMarkedAsCleared = false;
  private numberOfSamplesLoaded = 0;
  private highestFrameRetrieved = -1;
  private memory: SampleMemory = new SampleChunks();
  private loadMode = LoadMode.Full;
  private loadingTask?: AudioSourceLoadingTask;
  private listener?: AudioSourceListener;

  constructor(...file: Parameters<AudioSource["set"]>) {
    this.set(...file);
  }

  /** Silence that is there at once. */
  static getBlankAudioSource(ID: string, numberOfFrames: number, sampleRate: number): AudioSource {
    const { RhythmDatatable } = AudioFileLocation;
    const { Mono } = ChannelConfiguration;
    const source = new AudioSource(ID, AudioFileType.WAV, RhythmDatatable, "", Mono, sampleRate, sampleRate);
    source.memory.write(new Int16Array(numberOfFrames), 0);
    source.numberOfSamplesLoaded = numberOfFrames;
    source.status = AudioSourceStatus.Loaded;
    return source;
  }

  set(
    ID: string,
    fileType: AudioFileType,
    fileLocation: AudioFileLocation,
    filename: string,
    channelConfiguration: ChannelConfiguration,
    fileSampleRate: number,
    memorySampleRate: number,
  ): void {
    if (this.isBeingRead()) {
      throw new Error(
        `Can't call set() on an audio source that has status ${this.status}. Current ID: ${this.ID}, new ID: ${ID}`,
      );
    }
    this.ID = ID;
    this.fileType = fileType;
    this.fileLocation = fileLocation;
    this.filename = filename;
    this.channelConfiguration = channelConfiguration;
    this.fileSampleRate = fileSampleRate;
    this.memorySampleRate = memorySampleRate;
    this.forgetSamples(AudioSourceStatus.NotLoaded);
  }

  getID(): string {
    return this.ID;
  }

  getFileType(): AudioFileType {
    return this.fileType;
  }

  getFileLocation(): AudioFileLocation {
    return this.fileLocation;
  }

  getFilename(): string {
    return this.filename;
  }

  getChannelConfiguration(): ChannelConfiguration {
    return this.channelConfiguration;
  }

  getStatus(): AudioSourceStatus {
    return this.status;
  }

  getLoadMode(): LoadMode {
    return this.loadMode;
  }

  isLoaded(): boolean {
    const isRead = this.status === AudioSourceStatus.Finishing || this.status === AudioSourceStatus.Loaded;
    return isRead && !this.waitingToBeMarkedAsCleared;
  }

  /** Between the first and the last word of its loading task. It cannot take another file then. */
  isBeingRead(): boolean {
    const { Loading, Finishing, MarkingAsCleared } = AudioSourceStatus;
    return this.status === Loading || this.status === Finishing || this.status === MarkingAsCleared;
  }

  /** Does nothing when the file is already there or on its way. */
  loadSamples(
    loadMode: LoadMode,
    outputBufferSizeInFrames: number,
    buffersAhead: number,
    listener: AudioSourceListener,
  ): void {
    if (this.status !== AudioSourceStatus.NotLoaded && this.status !== AudioSourceStatus.Error) return;
    this.forgetSamples(AudioSourceStatus.Loading);
    this.loadMode = loadMode;
    this.listener = listener;
    if (loadMode === LoadMode.Stream) {
      const length = samplesPerRead + outputBufferSizeInFrames * (buffersAhead + 1) * this.channelConfiguration;
      if (!(this.memory instanceof SampleRing) || this.memory.length !== length) this.memory = new SampleRing(length);
    } else if (this.memory instanceof SampleRing) {
      this.memory = new SampleChunks();
    }
    this.loadingTask = new AudioSourceLoadingTask(this, loadMode, outputBufferSizeInFrames * buffersAhead);
    void this.loadingTask.run();
  }

  /** Also while the file is being read. One that streams keeps only what is about to be heard, and stays so. */
  setLoadMode(loadMode: LoadMode): void {
    if (this.loadMode === loadMode) return;
    if (this.loadMode === LoadMode.Stream) {
      throw new Error("Can't change load mode of an audio source that has its load mode set to LOAD_MODE_STREAM");
    }
    if (loadMode === LoadMode.Stream) {
      throw new Error("Can't change load mode of an audio source to LOAD_MODE_STREAM");
    }
    this.loadMode = loadMode;
    this.loadingTask?.setLoadMode(loadMode);
  }

  stopLoading(): void {
    if (this.status === AudioSourceStatus.Loading) {
      if (this.waitingToBeMarkedAsCleared) this.status = AudioSourceStatus.MarkingAsCleared;
      this.loadingTask?.stop();
    } else if (this.waitingToBeMarkedAsCleared && !this.isBeingRead()) {
      this.forgetSamples(AudioSourceStatus.Cleared);
    }
  }

  /** Frees the source for another file, as soon as its loading task lets go of it. */
  stopLoadingAndMarkAsCleared(): void {
    this.waitingToBeMarkedAsCleared = true;
    this.stopLoading();
  }

  addSamples(samples: Int16Array): void {
    if (this.status !== AudioSourceStatus.Loading) return;
    const room = this.getMaximumNumberOfSamplesThatCanBeAdded();
    if (room >= 0 && samples.length > room) {
      throw new Error(
        `Attempt to add ${samples.length} samples to the audio source. That would overwrite samples that has not been retrieved yet.`,
      );
    }
    this.memory.write(samples, this.numberOfSamplesLoaded);
    this.numberOfSamplesLoaded += samples.length;
  }

  /** -1: as many as there are. */
  getMaximumNumberOfSamplesThatCanBeAdded(): number {
    if (!(this.memory instanceof SampleRing)) return -1;
    const numberOfSamplesRetrieved = (this.highestFrameRetrieved + 1) * this.channelConfiguration;
    return numberOfSamplesRetrieved + this.memory.length - this.numberOfSamplesLoaded;
  }

  /**
   * Copies frames, both sides of a stereo frame next to each other, as values up to 32768. Returns how many there were:
   * fewer than wanted at the end of the file, and when reading is late. What was wanted then counts as retrieved all the
   * same, since its time has passed; the ring gives up its place, and reading catches up.
   */
  getSamples(destination: Float32Array, firstFrame: number, wantedFrames: number): number {
    const channels = this.channelConfiguration;
    const frames = Math.max(0, Math.min(wantedFrames, this.getNumberOfFramesLoaded() - firstFrame));
    this.memory.read(destination, firstFrame * channels, frames * channels);
    this.highestFrameRetrieved = Math.max(this.highestFrameRetrieved, firstFrame + wantedFrames - 1);
    return frames;
  }

  getNumberOfFramesLoaded(): number {
    return this.numberOfSamplesLoaded / this.channelConfiguration;
  }

  getHighestFrameRetrieved(): number {
    return this.highestFrameRetrieved;
  }

  /** The size of the memory taken, filled or not. */
  getTotalSizeInBytes(): number {
    return this.memory.getSizeInBytes();
  }

  freeUnusedChunks(): void {
    if (this.memory instanceof SampleChunks && !this.isBeingRead()) this.memory.trim(this.numberOfSamplesLoaded);
  }

  toString(): string {
    return `AudioSource{ID='${this.ID}', fileType=${this.fileType}, fileLocation=${this.fileLocation}, filename='${this.filename}', channelConfiguration=${this.channelConfiguration}, fileSampleRate=${this.fileSampleRate}, memorySampleRate=${this.memorySampleRate}, status=${this.status}, numberOfSamplesLoaded=${this.numberOfSamplesLoaded}, highestFrameRetrieved=${this.highestFrameRetrieved}, loadMode=${this.loadMode}}`;
  }

  onLoaded(): void {
    if (this.status === AudioSourceStatus.Loading) {
      this.status = AudioSourceStatus.Finishing;
      this.takeListener()?.onAudioSourceLoaded(this);
      this.status = AudioSourceStatus.Loaded;
    }
    this.finishClearing();
  }

  onLoadingStopped(): void {
    if (this.status === AudioSourceStatus.Loading) this.forgetSamples(AudioSourceStatus.NotLoaded);
    this.finishClearing();
  }

  onLoadingError(error: unknown): void {
    if (this.status === AudioSourceStatus.Loading) {
      this.status = AudioSourceStatus.Error;
      this.takeListener()?.onAudioSourceLoadingError(this, error);
    }
    this.finishClearing();
  }

  private takeListener(): AudioSourceListener | undefined {
    const { listener } = this;
    this.listener = undefined;
    return listener;
  }

  private finishClearing(): void {
    this.loadingTask = undefined;
    if (this.waitingToBeMarkedAsCleared) this.forgetSamples(AudioSourceStatus.Cleared);
  }

  /** The memory stays, for the next file. */
  private forgetSamples(status: AudioSourceStatus): void {
    this.status = status;
    this.waitingToBeMarkedAsCleared = false;
    this.numberOfSamplesLoaded = 0;
    this.highestFrameRetrieved = -1;
  }
}
