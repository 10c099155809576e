import { getEstimatedAudioLatency } from "../../../audio/audioEngines";
import { getCurrentRhythmAudioEngine, getStartedRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { AudioSessionStatus } from "../../../audio/mixer/AudioSessionStatus";
import { AudioStatus } from "../../../audio/mixer/AudioStatus";
import { centrePan } from "../../../audio/mixer/AudioUtils";
import type { RhythmAudioEngine } from "../../../audio/rhythm/RhythmAudioEngine";
import type { RhythmAudioSession } from "../../../audio/rhythm/RhythmAudioSession";
import { RhythmTrack } from "../../../audio/rhythm/RhythmTrack";
import { beatNanos, countHeardClicks, type Clicks } from "./Clicks";

const clicksAtFirst = 8;
const clicksAhead = 4;

/** Clicks that go on for as long as they are wanted. */
export class Pulse {
  private session?: RhythmAudioSession;
  private numberOfClicks = 0;

  /** Lets the first click sound without delay. */
  open(): void {
    getStartedRhythmAudioEngine();
  }

  /** Asked for again and again, it starts as soon as there is sound, and then keeps ahead of what is heard. */
  play(timeNanos: number): void {
    const engine = getCurrentRhythmAudioEngine();
    if (engine?.getAudioStatus() !== AudioStatus.AudioStarted) return;
    if (!this.session) {
      this.session = engine.getNewAudioSession();
      this.addClicks(engine, this.session, clicksAtFirst);
      engine.startAudioSession(this.session);
    } else if (this.countHeard(timeNanos) >= this.numberOfClicks - clicksAhead) {
      this.addClicks(engine, this.session, clicksAhead);
    }
  }

  /** Undefined until the first one sounds. */
  getClicks(): Clicks | undefined {
    const startNanos = this.session?.getStartTime() ?? -1;
    if (startNanos < 0) return undefined;
    const soundLatencyNanos = getEstimatedAudioLatency(getCurrentRhythmAudioEngine());
    return { startNanos, soundLatencyNanos, count: this.numberOfClicks };
  }

  countHeard(timeNanos: number): number {
    const clicks = this.getClicks();
    return clicks ? countHeardClicks(clicks, timeNanos) : 0;
  }

  /** The clicks have ended by themselves, because the sound device has failed. */
  isLost(): boolean {
    return this.session?.getStatus() === AudioSessionStatus.Ended;
  }

  stop(): void {
    if (this.session) getCurrentRhythmAudioEngine()?.stopAudioSession(this.session);
    this.session = undefined;
    this.numberOfClicks = 0;
  }

  /** Lets the engine rest once all is silent. */
  close(): void {
    this.stop();
    getCurrentRhythmAudioEngine()?.stopAudioAtTheEndOfAudioSessions();
  }

  private addClicks(engine: RhythmAudioEngine, session: RhythmAudioSession, count: number): void {
    const end = this.numberOfClicks + count;
    for (; this.numberOfClicks < end; this.numberOfClicks++) {
      engine.addMetronomeStrongBeat(session, this.numberOfClicks * beatNanos, centrePan, RhythmTrack.CountOff);
    }
  }
}
