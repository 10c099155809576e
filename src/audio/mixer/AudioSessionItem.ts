import type { AudioSource } from "./AudioSource";
import { AudioUtils } from "./AudioUtils";

/** One sounding of a sample. The source belongs to the engine, and others may play it at the same time. */
export class AudioSessionItem {
  readonly startFrame: number;
  readonly leftPanModifier: number;
  readonly rightPanModifier: number;
  /** -1: plays to the end of the sample. */
  readonly fadeOutStartFrame: number;
  /** In frames. */
  readonly fadeOutLength: number;

  constructor(
    readonly audioSource: AudioSource,
    /** Nanoseconds from the start of the session. */
    readonly timecode: number,
    readonly volumeModifier: number,
    readonly pan: number,
    fadeOutStartTimecode: number,
    fadeOutLengthMs: number,
    sampleRate: number,
  ) {
    const fadesOut = fadeOutStartTimecode >= 0;
    this.startFrame = AudioUtils.nanosecondsToFrames(timecode, sampleRate);
    this.leftPanModifier = AudioUtils.getLeftPanModifier(pan);
    this.rightPanModifier = AudioUtils.getRightPanModifier(pan);
    this.fadeOutStartFrame = fadesOut ? AudioUtils.nanosecondsToFrames(fadeOutStartTimecode, sampleRate) : -1;
    this.fadeOutLength = fadesOut ? AudioUtils.millisecondsToFrames(fadeOutLengthMs, sampleRate) : 0;
  }
}
