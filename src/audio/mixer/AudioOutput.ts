/** The audio that an output plays. */
export interface RenderableAudio {
  /**
   * Fills both sides with what comes next. `timeNanos` tells when it is their turn, on the page's clock: always as long
   * before they are heard. A turn can be later than the frames before it would suggest.
   */
  renderAudio(left: Float32Array, right: Float32Array, timeNanos: number): void;
  /** There is nothing to play until the output is woken. */
  isResting(): boolean;
  /**
   * Asked before every buffer, with the number of frames that are queued. When none of them is wanted any more, because
   * all that sounds was stopped or makes way for a new sound, returns in how many frames they are to fade. Undefined: the
   * queue is played to its end.
   */
  giveUpQueue(queuedFrames: number): number | undefined;
  /** Whether a sound waits to begin, and has all that it needs. */
  hasAudioToStart(): boolean;
  /**
   * Fills both sides with the beginning of such sounds alone, to be played over what is queued already. `renderAudio`
   * goes on with them where these frames end.
   */
  renderStartingAudio(left: Float32Array, right: Float32Array, timeNanos: number): void;
  /** After every buffer. */
  onAudioStarted(): void;
  onAudioStopped(): void;
  /** The device does not start, or there is none. The output goes on trying. Told again and again. */
  onAudioMissing(): void;
  /** The device has failed. The output goes on as soon as there is one. */
  onAudioLost(): void;
  /** There is silence in place of what could not be mixed, and the sound goes on. */
  onAudioError(error: unknown): void;
}

/** A way for the sound of an engine to leave the program. */
export abstract class AudioOutput {
  protected bufferSizeInFrames = 0;

  constructor(
    protected readonly renderableAudio: RenderableAudio,
    protected readonly sampleRate: number,
    /** Queued on top of what every output needs. It bridges a busy page, and a stop is heard later by as much. */
    protected readonly reserveMs: number,
  ) {}

  /** Sets the length of the buffers, in steps of 20 ms, and returns it in frames. */
  abstract initAudio(bufferSizeMultiplier: number): number;
  abstract startAudio(): void;
  abstract stopAudio(): void;
  /** There is something to play. */
  abstract wake(): void;
  /** From a sound's turn until it is heard, in nanoseconds. */
  abstract getEstimatedAudioLatency(): number;

  getBufferSizeInFrames(): number {
    return this.bufferSizeInFrames;
  }
}
