import { sleep } from "../../core/utils/time";
import { AudioOutput } from "./AudioOutput";
import { SharedAudioContext } from "./SharedAudioContext";

/** An estimate that cannot be made yet. */
export const unknownAudioLatency = -Infinity;

const contextPollMs = 20;
/**
 * From a sound's turn until it is heard: about what it takes on an ordinary device. The same for all devices, so that
 * the latency that the user has measured stays right with other headphones.
 */
const nanosUntilHeard = 80_000_000;

/** Plays an engine through the browser. One buffer sounds while the next one waits, mixed and ready. */
export class AudioOutput_AudioContext extends AudioOutput {
  private mustStop = false;
  private isFailing = false;

  initAudio(bufferSizeMultiplier: number): number {
    this.bufferSizeInFrames = Math.floor((this.sampleRate * bufferSizeMultiplier) / 50);
    return this.bufferSizeInFrames;
  }

  startAudio(): void {
    void this.write();
  }

  stopAudio(): void {
    this.mustStop = true;
  }

  getEstimatedAudioLatency(): number {
    const context = SharedAudioContext.getInstance();
    return context ? Math.floor(context.baseLatency * 1_000_000_000) : unknownAudioLatency;
  }

  private async write(): Promise<void> {
    let context = SharedAudioContext.getInstance();
    while (context && !this.mustStop && !isHeard(context)) {
      await sleep(contextPollMs);
      context = SharedAudioContext.getInstance();
    }
    // Without any sound the engine waits for its start for ever, and so do its sessions.
    if (!context) return;
    await this.writeBuffers(context);
    this.mustStop = false;
    this.renderableAudio.onAudioStopped();
  }

  private async writeBuffers(context: AudioContext): Promise<void> {
    const duration = this.bufferSizeInFrames / this.sampleRate;
    let firstStartTime = context.currentTime + duration;
    for (let buffers = 0; !this.mustStop; buffers++) {
      // Counted from the first buffer. Added up, the times would leave the grid of frames, and the joints would click.
      let startTime = firstStartTime + (buffers * this.bufferSizeInFrames) / this.sampleRate;
      if (startTime < context.currentTime) {
        // The page was held up. Nothing is mixed for the time that is lost: a session would begin in it unheard. And the
        // context has already computed a little more than its clock tells.
        firstStartTime = context.currentTime + context.baseLatency;
        startTime = firstStartTime;
        buffers = 0;
      }
      this.writeBuffer(context, startTime);
      do await sleep(Math.floor((duration * 1000) / 4));
      while (!this.mustStop && context.currentTime < startTime);
    }
  }

  private writeBuffer(context: AudioContext, startTime: number): void {
    try {
      const buffer = context.createBuffer(2, this.bufferSizeInFrames, this.sampleRate);
      const timeNanos = getTurnNanos(context, startTime);
      this.renderableAudio.renderAudio(buffer.getChannelData(0), buffer.getChannelData(1), timeNanos);
      const source = context.createBufferSource();
      source.buffer = buffer;
      source.connect(context.destination);
      source.start(startTime);
      this.renderableAudio.onAudioStarted();
      this.isFailing = false;
    } catch (error) {
      // Told once, not with every buffer until it works again.
      if (!this.isFailing) this.renderableAudio.onAudioError(error);
      this.isFailing = true;
    }
  }
}

/** A device can take a second to wake up, and what was written before would come late by as much. */
function isHeard(context: AudioContext): boolean {
  return context.state === "running" && context.getOutputTimestamp().contextTime! > context.baseLatency;
}

/**
 * When it is the turn of what the context plays at a time, in nanoseconds of the page's clock. Rhythms are judged by it,
 * so it is taken from what is heard: the context's own clock goes in steps of 10 ms, and stands still whenever the device
 * has to wait for sound.
 */
function getTurnNanos(context: AudioContext, contextTime: number): number {
  const { contextTime: heardTime, performanceTime } = context.getOutputTimestamp();
  return Math.round(performanceTime! * 1_000_000 + (contextTime - heardTime!) * 1_000_000_000) - nanosUntilHeard;
}
