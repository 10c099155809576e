import { AudioSessionStatus } from "../../audio/mixer/AudioSessionStatus";
import { AudioUtils } from "../../audio/mixer/AudioUtils";
import type { RhythmAudioEngine } from "../../audio/rhythm/RhythmAudioEngine";
import { AppId } from "../../core/AppId";
import { loopIntervalMs } from "../../core/build";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { displaySimpleSnack } from "../../core/snacks";
import { getTexts } from "../../core/texts/getTexts";
import { nanoTime } from "../../core/utils/time";
import { RhythmPlayback } from "./RhythmPlayback";

/** The next cycle is written so long before its turn. */
const aheadNanos = 500_000_000;

/** The music that a `LoopPlayer` plays. */
export interface LoopedMusic {
  /** Returns an engine with the sound banks and volumes that are wanted now. */
  getEngine(): RhythmAudioEngine;
  /** Writes what is heard once, before the first cycle. */
  addLeadIn?(playback: RhythmPlayback): void;
  /** Has to move the end of the session's last bar on by one cycle. */
  addCycle(playback: RhythmPlayback): void;
  /** Asked all the time: when it turns false, the cycle that plays is the last. */
  isLooping(): boolean;
}

/** The times by which a cursor follows the sound. */
export interface LoopTiming {
  /** Of a cycle, on the page's clock. */
  readonly startNanos: number;
  /** How much later it is heard. */
  readonly latencyNanos: number;
  readonly cycleNanos: number;
  /** Whether other cycles follow that one. */
  readonly isCycling: boolean;
}

/** Plays music once or round and round. It calls itself playing for just as long as that is heard. */
export class LoopPlayer {
  /** The samples have been loaded. */
  isReady = false;
  /** Absent until the sound has begun. Another object whenever it changes. */
  timing: LoopTiming | undefined;
  /** Kept after the end, while its last notes may still ring. */
  playback: RhythmPlayback | undefined;
  private engine: RhythmAudioEngine | undefined;
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor(
    private readonly music: LoopedMusic,
    private readonly onChange: () => void,
  ) {}

  get isPlaying(): boolean {
    return this.timer !== undefined;
  }

  /** Loads the sounds: at first, and again when others were chosen. What was playing begins anew with them. */
  open(): void {
    this.startEngine().executeWhenReady(() => {
      this.isReady = true;
      this.onChange();
    });
    this.restart();
  }

  /** Lets the engine rest once all is silent. */
  close(): void {
    this.stop();
    this.engine?.stopAudioAtTheEndOfAudioSessions();
  }

  toggle(): void {
    if (this.isPlaying) this.stop();
    else this.play();
  }

  /** For when the music has changed. Silence stays silence. */
  restart(): void {
    if (this.isPlaying) this.play();
  }

  stop(): void {
    this.playback?.stop();
    this.playback = undefined;
    this.finish();
  }

  private play(): void {
    this.stop();
    this.stopOnFailure(() => {
      const playback = (this.playback = new RhythmPlayback(this.startEngine()));
      this.music.addLeadIn?.(playback);
      const leadInNanos = getEnd(playback);
      this.music.addCycle(playback);
      const cycleNanos = getEnd(playback) - leadInNanos;
      playback.start(
        (sessionStartNanos) => {
          const startNanos = sessionStartNanos + leadInNanos;
          this.setTiming({ startNanos, latencyNanos: playback.getLatencyNanos(), cycleNanos, isCycling: true });
        },
        () => this.play(),
      );
      this.timer = setInterval(() => this.stopOnFailure(() => this.tick(playback, nanoTime())), loopIntervalMs);
      this.onChange();
    });
  }

  private tick(playback: RhythmPlayback, nowNanos: number): void {
    const { session, engine } = playback;
    const isAllWritten =
      session.numberOfFramesWritten >= AudioUtils.nanosecondsToFrames(getEnd(playback), engine.getOutputSampleRate());
    // Silenced from outside, as when the user leaves.
    if (!isAllWritten && session.getStatus() >= AudioSessionStatus.Stopping) return this.stop();
    if (!this.timing) return;

    const { latencyNanos, cycleNanos } = this.timing;
    const endNanos = session.getStartTime() + getEnd(playback);
    const isLooping = this.music.isLooping();
    if (nowNanos >= endNanos + latencyNanos) {
      // A loop gets here when it was switched on at the very end, or when the page has stood still.
      return isLooping ? this.play() : this.finish();
    }
    if (isLooping && !isAllWritten && nowNanos >= endNanos - aheadNanos) this.music.addCycle(playback);

    const startNanos = endNanos - cycleNanos;
    const isCycling = isLooping || nowNanos < startNanos + latencyNanos;
    if (isCycling !== this.timing.isCycling) this.setTiming({ ...this.timing, startNanos, isCycling });
  }

  private setTiming(timing: LoopTiming | undefined): void {
    this.timing = timing;
    this.onChange();
  }

  private finish(): void {
    clearInterval(this.timer);
    this.timer = undefined;
    this.setTiming(undefined);
  }

  private startEngine(): RhythmAudioEngine {
    this.engine = this.music.getEngine();
    this.engine.startAudio();
    return this.engine;
  }

  private stopOnFailure(action: () => void): void {
    try {
      action();
    } catch (thrownError) {
      this.stop();
      displaySimpleSnack(getTexts(AppId.KIV).getString("error_processing_audio", "dialogs"));
      ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    }
  }
}

const getEnd = ({ session }: RhythmPlayback) => session.getLastAddedBarEndTimecode();
