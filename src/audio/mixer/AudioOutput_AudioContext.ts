import { clamp } from "../../core/utils/numbers";
import { nanoTime, sleep } from "../../core/utils/time";
import { AudioOutput } from "./AudioOutput";
import { AudioUtils } from "./AudioUtils";
import { SharedAudioContext } from "./SharedAudioContext";

/** An estimate that cannot be made yet. */
export const unknownAudioLatency = -Infinity;

const contextPollMs = 20;
/** While nothing is played, the device is looked after so often. */
const restPollMs = 1000;
/** A device that has not started after this time is missed. One that is only slow needs a second or two. */
const missedAfterMs = 3000;
const missedPollMs = 500;
/** A device that plays nothing for so long has failed. While headphones connect, the sound may pause for two seconds. */
const lostAfterMs = 3000;
/**
 * From a sound's turn until it is heard: about what it takes on an ordinary device. The same for all devices, so that
 * the latency that the user has measured stays right with other headphones.
 */
const nanosUntilHeard = 80_000_000;
/** Queued beyond a buffer and what the device takes at a time: drawing a new question may keep the page busy so long. */
const marginSeconds = 0.04;
/** Time enough to mix the beginning of a sound and hand it over, before the device asks for it. */
const handOverSeconds = 0.02;
/**
 * The reserve never holds what has its turn later than this, however slow the device: bars are added to a playing
 * session 300 ms ahead, and would find their place mixed already.
 */
const farthestReserveNanos = 250_000_000;

/**
 * Plays an engine through the browser. Several buffers are queued, so that a busy page makes no holes. A new sound does
 * not wait behind them: its beginning is played over them.
 */
export class AudioOutput_AudioContext extends AudioOutput {
  private mustStop = false;
  private endRest?: () => void;
  private isFailing = false;
  /** On the context's clock. In frames, because added up in seconds the buffers would not quite meet, and click. */
  private queueEndFrame = 0;
  /** All queued buffers go through it, so that they can fade. */
  private queueGain?: GainNode;

  initAudio(bufferSizeMultiplier: number): number {
    this.bufferSizeInFrames = Math.floor((this.sampleRate * bufferSizeMultiplier) / 50);
    return this.bufferSizeInFrames;
  }

  startAudio(): void {
    SharedAudioContext.hold();
    void this.write().finally(() => SharedAudioContext.release());
  }

  stopAudio(): void {
    this.mustStop = true;
    this.wake();
  }

  wake(): void {
    this.endRest?.();
  }

  getEstimatedAudioLatency(): number {
    return SharedAudioContext.getInstance() ? nanosUntilHeard : unknownAudioLatency;
  }

  private async write(): Promise<void> {
    while (!this.mustStop) {
      const context = await this.waitForDevice();
      // Without any sound the engine waits for its start for ever, and so do its sessions.
      if (!context) return;
      await this.writeBuffers(context);
      if (!this.mustStop) this.renderableAudio.onAudioLost();
    }
    this.mustStop = false;
    this.renderableAudio.onAudioStopped();
  }

  private async waitForDevice(): Promise<AudioContext | undefined> {
    let context = SharedAudioContext.getInstance(this.sampleRate);
    // After a sleep, the context goes on from here.
    let heardBefore = context?.getOutputTimestamp().contextTime ?? 0;
    // Counted in pauses, not by the clock: on a busy machine the device takes longer, and so do they.
    let waitedMs = 0;
    while (context && !this.mustStop && !isHeard(context, heardBefore)) {
      const isMissed = waitedMs >= missedAfterMs || !SharedAudioContext.hasDevice();
      if (isMissed) this.renderableAudio.onAudioMissing();
      const pauseMs = isMissed ? missedPollMs : contextPollMs;
      await sleep(pauseMs);
      if (!isWaitingForUser(context)) waitedMs += pauseMs;
      const current = SharedAudioContext.getInstance(this.sampleRate);
      if (current !== context) heardBefore = 0;
      context = current;
    }
    return context;
  }

  private async writeBuffers(context: AudioContext): Promise<void> {
    const pollMs = Math.floor((this.bufferSizeInFrames * 1000) / this.sampleRate / 4);
    this.queueEndFrame = this.getNextFrame(context, handOverSeconds);
    while (!this.mustStop && isHeard(context)) {
      if (this.renderableAudio.isResting()) {
        await this.rest(context);
        continue;
      }
      try {
        this.giveUpQueue(context);
        if (this.renderableAudio.hasAudioToStart()) this.writeOverQueue(context);
        this.fillQueue(context);
        this.isFailing = false;
      } catch (error) {
        // Told once, not with every buffer until it works again.
        if (!this.isFailing) this.renderableAudio.onAudioError(error);
        this.isFailing = true;
      }
      await sleep(pollMs);
    }
  }

  private async rest(context: AudioContext): Promise<void> {
    await new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, restPollMs);
      this.endRest = () => {
        clearTimeout(timer);
        resolve();
      };
    });
    this.queueEndFrame = Math.max(this.queueEndFrame, this.getNextFrame(context, handOverSeconds));
  }

  /** What nobody wants to hear any more fades, and whatever comes next takes its place. */
  private giveUpQueue(context: AudioContext): void {
    const startFrame = this.getNextFrame(context, handOverSeconds);
    const fadeFrames = this.renderableAudio.giveUpQueue(this.queueEndFrame - startFrame);
    if (fadeFrames === undefined) return;
    this.queueGain?.gain.setValueAtTime(1, startFrame / this.sampleRate);
    this.queueGain?.gain.linearRampToValueAtTime(0, (startFrame + fadeFrames) / this.sampleRate);
    this.queueGain = undefined;
    this.queueEndFrame = startFrame;
  }

  private writeOverQueue(context: AudioContext): void {
    const startFrame = this.getNextFrame(context, handOverSeconds);
    const frames = this.queueEndFrame - startFrame;
    if (frames > 0) this.writeBuffer(context, startFrame, frames, "renderStartingAudio");
  }

  private fillQueue(context: AudioContext): void {
    // The page was held up. Nothing is mixed for the time that is lost: a session would begin in it unheard.
    if (this.queueEndFrame < context.currentTime * this.sampleRate) this.queueEndFrame = this.getNextFrame(context, 0);
    // Worked out once: a machine that mixes more slowly than it plays would otherwise never leave the loop.
    const wantedEndFrame = this.getWantedEndFrame(context);
    for (; this.queueEndFrame < wantedEndFrame && !this.mustStop; this.queueEndFrame += this.bufferSizeInFrames) {
      this.writeBuffer(context, this.queueEndFrame, this.bufferSizeInFrames, "renderAudio");
    }
  }

  /** How far the queue has to reach. Its last buffer may end up to its own length later. */
  private getWantedEndFrame(context: AudioContext): number {
    const { sampleRate, bufferSizeInFrames } = this;
    const neededEndFrame = this.getNextFrame(context, marginSeconds) + bufferSizeInFrames;
    const aheadNanos = getTurnNanos(context, (neededEndFrame + bufferSizeInFrames) / sampleRate) - nanoTime();
    const reserveNanos = clamp(farthestReserveNanos - aheadNanos, 0, this.reserveMs * 1_000_000);
    return neededEndFrame + AudioUtils.nanosecondsToFrames(reserveNanos, sampleRate);
  }

  /** The first one that is safe from the device for a while. It may take its next portion at any moment. */
  private getNextFrame(context: AudioContext, safeSeconds: number): number {
    return Math.round((context.currentTime + context.baseLatency + safeSeconds) * this.sampleRate);
  }

  private writeBuffer(
    context: AudioContext,
    startFrame: number,
    frames: number,
    render: "renderAudio" | "renderStartingAudio",
  ): void {
    const startTime = startFrame / this.sampleRate;
    const buffer = context.createBuffer(2, frames, this.sampleRate);
    const timeNanos = getTurnNanos(context, startTime);
    this.renderableAudio[render](buffer.getChannelData(0), buffer.getChannelData(1), timeNanos);
    const source = context.createBufferSource();
    source.buffer = buffer;
    source.connect(this.getQueueGain(context));
    source.start(startTime);
    this.renderableAudio.onAudioStarted();
  }

  private getQueueGain(context: AudioContext): GainNode {
    if (this.queueGain?.context !== context) {
      this.queueGain = context.createGain();
      this.queueGain.connect(context.destination);
    }
    return this.queueGain;
  }
}

/**
 * Whether the device plays, and does so beyond a time of the context. It can take a second to wake up, and what was written
 * before would come late by as much.
 */
function isHeard(context: AudioContext, beyondTime = 0): boolean {
  if (context.state !== "running" || !SharedAudioContext.hasDevice()) return false;
  const { contextTime, performanceTime } = context.getOutputTimestamp();
  return contextTime! > beyondTime + context.baseLatency && performance.now() - performanceTime! < lostAfterMs;
}

/** A browser that is not ours keeps a page silent until its user has touched it. */
function isWaitingForUser({ state }: AudioContext): boolean {
  return state === "suspended" && navigator.userActivation?.hasBeenActive === false;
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
