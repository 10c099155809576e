import { nanoTime, sleep } from "../../core/time";
import { AudioOutput } from "./AudioOutput";
import { SharedAudioContext } from "./SharedAudioContext";

/** An estimate that cannot be made yet. */
export const unknownAudioLatency = -Infinity;

const contextPollMs = 20;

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
    while (context && !this.mustStop && context.state !== "running") {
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
    const firstStartTime = context.currentTime + duration;
    for (let buffers = 0; !this.mustStop; buffers++) {
      // Counted from the first buffer. Added up, the times would leave the grid of frames, and the joints would click.
      const startTime = firstStartTime + (buffers * this.bufferSizeInFrames) / this.sampleRate;
      this.writeBuffer(context, startTime);
      // At least once, so that the page stays alive while a loop that was held up makes good the time.
      do await sleep(context.currentTime < startTime ? Math.floor((duration * 1000) / 4) : 0);
      while (!this.mustStop && context.currentTime < startTime);
    }
  }

  private writeBuffer(context: AudioContext, startTime: number): void {
    try {
      const buffer = context.createBuffer(2, this.bufferSizeInFrames, this.sampleRate);
      const timeNanos = getTurnNanos(context, startTime - buffer.duration);
      this.renderableAudio.renderAudio(buffer.getChannelData(0), buffer.getChannelData(1), timeNanos);
      playInTime(context, buffer, startTime);
      this.renderableAudio.onAudioStarted();
      this.isFailing = false;
    } catch (error) {
      // Told once, not with every buffer until it works again.
      if (!this.isFailing) this.renderableAudio.onAudioError(error);
      this.isFailing = true;
    }
  }
}

/** Leaves out what should have sounded already: played late, it would sound on top of what follows. */
function playInTime(context: AudioContext, buffer: AudioBuffer, startTime: number): void {
  const lateness = context.currentTime - startTime;
  // The context has already computed a little more than its clock tells.
  const missed = lateness > 0 ? lateness + context.baseLatency : 0;
  if (missed >= buffer.duration) return;
  const source = context.createBufferSource();
  source.buffer = buffer;
  source.connect(context.destination);
  source.start(startTime + missed, missed);
}

/**
 * When the context's clock reached a time, in nanoseconds of the page's clock. Rhythms are judged by it, so it has to be
 * exact to the millisecond: the context tells its own time only in steps of 10 ms, and the loop wakes up when it can.
 */
function getTurnNanos(context: AudioContext, contextTime: number): number {
  const heard = context.getOutputTimestamp();
  // Nothing has been heard yet.
  if (!heard.contextTime || !heard.performanceTime) return nanoTime();
  // Its clock is ahead of what is heard by the way to the loudspeakers, and by up to one step more.
  const secondsAhead = context.outputLatency + context.baseLatency;
  const secondsSinceHeard = contextTime - secondsAhead - heard.contextTime;
  return Math.round(heard.performanceTime * 1_000_000 + secondsSinceHeard * 1_000_000_000);
}
