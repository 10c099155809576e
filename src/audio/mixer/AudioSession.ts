import { AudioSessionStatus } from "./AudioSessionStatus";
import { AudioSessionTrack } from "./AudioSessionTrack";
import type { AudioSource } from "./AudioSource";
import { AudioUtils } from "./AudioUtils";
import { LoadMode } from "./LoadMode";

/**
 * A piece of sound that is played as a whole. An engine makes it; whoever wants to hear something adds items, before it
 * starts or while it plays. The fields without `private` are the engine's to change.
 */
export class AudioSession {
  status = AudioSessionStatus.Inactive;
  /** When it was the first frame's turn, in nanoseconds of the page's clock; -1: not yet. */
  private startTime = -1;
  private startTime_uptimeMillis = -1;
  /** Where the next buffer begins; -1: not started. */
  numberOfFramesWritten = -1;
  /** Of the fade that stops the session, in frames. */
  fadeOutLength = 0;
  framesFaded = 0;

  private readonly ID = AudioUtils.getUID();
  protected readonly tracks: AudioSessionTrack[] = [];
  private readonly audioSources: AudioSource[] = [];

  constructor(protected readonly sampleRate: number) {}

  getID(): string {
    return this.ID;
  }

  getStatus(): AudioSessionStatus {
    return this.status;
  }

  getStartTime(): number {
    return this.startTime;
  }

  getStartTime_uptimeMillis(): number {
    return this.startTime_uptimeMillis;
  }

  /** Timecodes are in nanoseconds from the start of the session. Without a fade-out the whole sample is played. */
  addItem(
    track: number,
    source: AudioSource,
    timecode: number,
    volume: number,
    pan: number,
    fadeOutStartTimecode = -1,
    fadeOutLengthMs = 0,
  ): void {
    const frame = AudioUtils.nanosecondsToFrames(timecode, this.sampleRate);
    if (this.numberOfFramesWritten > frame) {
      throw new Error(
        `AudioSessionItems cannot be added at a frame that has already been written to audio output. numberOfFramesWritten: ${this.numberOfFramesWritten}, timecode: ${timecode}, timecodeInFrames: ${frame}`,
      );
    }
    while (this.tracks.length <= track) this.tracks.push(new AudioSessionTrack(this.sampleRate));
    this.tracks[track]!.addItem(source, timecode, volume, pan, fadeOutStartTimecode, fadeOutLengthMs);
    if (!this.contains(source)) this.audioSources.push(source);
  }

  addItemToDefaultTrack(
    source: AudioSource,
    timecode: number,
    volume: number,
    pan: number,
    fadeOutStartTimecode = -1,
    fadeOutLengthMs = 0,
  ): void {
    this.addItem(0, source, timecode, volume, pan, fadeOutStartTimecode, fadeOutLengthMs);
  }

  /** Has no effect on a track that the session does not have yet. */
  setTrackVolume(track: number, volume: number): void {
    this.tracks[track]?.setVolume(volume);
  }

  getTracks(): readonly AudioSessionTrack[] {
    return this.tracks;
  }

  getTrack(track: number): AudioSessionTrack | undefined {
    return this.tracks[track];
  }

  /** `timeNanos` is the first frame's turn. */
  start(timeNanos: number): void {
    this.status = AudioSessionStatus.Started;
    this.numberOfFramesWritten = 0;
    this.startTime = timeNanos;
    this.startTime_uptimeMillis = Math.round(timeNanos / 1_000_000);
  }

  /**
   * The frame at which a buffer has to begin whose turn is at `timeNanos`. After the machine was held up, notes go on
   * where they were interrupted: whoever is asked about them has to hear them all.
   */
  getDueFrame(_timeNanos: number): number {
    return this.numberOfFramesWritten;
  }

  stop(fadeOutLength: number): void {
    const fadedShare = this.fadeOutLength > 0 ? this.framesFaded / this.fadeOutLength : 0;
    this.status = AudioSessionStatus.Stopping;
    // What nobody has heard yet is not heard at all.
    this.fadeOutLength = this.numberOfFramesWritten < 0 ? 0 : fadeOutLength;
    // Stopped again with another length, the fade goes on from where it is: a jump would click.
    this.framesFaded = fadedShare * this.fadeOutLength;
  }

  /** How long after a frame the next sound begins, in frames. Infinity when there is none. */
  getFramesUntilNextItem(frame: number): number {
    const starts = this.tracks.map(
      (track) => track.getItems().find((item) => item.startFrame >= frame && item.volumeModifier > 0)?.startFrame,
    );
    return Math.min(...starts.map((start = Infinity) => start - frame));
  }

  /** In the order in which they were first used. */
  getAudioSources(): readonly AudioSource[] {
    return this.audioSources;
  }

  contains(source: AudioSource): boolean {
    return this.audioSources.includes(source);
  }

  /** Frees the sources that stream for other files: they have served this session alone. */
  clearAllLoadModeStreamAudioSources(): void {
    for (const source of this.audioSources) {
      if (source.getLoadMode() === LoadMode.Stream) source.stopLoadingAndMarkAsCleared();
    }
  }

  /** Whether playing may begin: every sample is there, or at least so much of it. */
  isReady(minimumNumberOfFrames: number): boolean {
    return this.audioSources.every(
      (source) => source.isLoaded() || source.getNumberOfFramesLoaded() >= minimumNumberOfFrames,
    );
  }
}
