import { getCurrentRhythmAudioEngine, getStartedRhythmAudioEngine } from "../../audio/getRhythmAudioEngine";
import { AudioStatus } from "../../audio/mixer/AudioStatus";
import { RhythmPlayback, type Samples } from "./RhythmPlayback";

/** Plays the sounds of one run of a rhythm drill, one playback at a time. */
export class RhythmSound {
  /** The samples have been loaded. */
  isReady = false;
  private playback?: RhythmPlayback;

  constructor(private readonly isTwoVoice: boolean) {}

  /** Makes the first question sound without delay. */
  open(onReady: () => void): void {
    getStartedRhythmAudioEngine(this.isTwoVoice).executeWhenReady(() => {
      this.isReady = true;
      onReady();
    });
  }

  /** The sound device does not work yet, or no more, and what is played waits for it. */
  isWaiting(): boolean {
    return getCurrentRhythmAudioEngine()?.getAudioStatus() === AudioStatus.AudioStarting;
  }

  /** For a user who answers what cannot be heard. */
  explainSilence(): void {
    getCurrentRhythmAudioEngine()?.explainSilence();
  }

  /** Stops the one before, and wakes the engine if it has come to rest. */
  getNewPlayback(samples?: Samples): RhythmPlayback {
    this.stop();
    this.playback = new RhythmPlayback(getStartedRhythmAudioEngine(this.isTwoVoice), samples);
    return this.playback;
  }

  stop(): void {
    this.playback?.stop();
    this.playback = undefined;
  }

  /** Lets the engine rest once all is silent. */
  close(): void {
    this.stop();
    getCurrentRhythmAudioEngine()?.stopAudioAtTheEndOfAudioSessions();
  }
}
