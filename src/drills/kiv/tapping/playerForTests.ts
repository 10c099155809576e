import { vi } from "vitest";
import { getEstimatedAudioLatency } from "../../../audio/audioEngines";
import { getCurrentRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { RhythmAudioEngine } from "../../../audio/rhythm/RhythmAudioEngine";
import type { RhythmAudioSession } from "../../../audio/rhythm/RhythmAudioSession";
import type { RhythmTrack } from "../../../audio/rhythm/RhythmTrack";
import { loopIntervalMs } from "../../../core/build";
import { DataStore } from "../../../core/stores/DataStore";
import { nanoTime } from "../../../core/utils/time";
import type { RhythmDrillRun } from "../RhythmDrillRun";

/** By how much the player's taps come after the sound, as a calibration has found. */
const habitNanos = 30_000_000;

/** Somebody who knows of a run only what it lets hear. Times are milliseconds of the simulated clock. */
export class Player {
  private readonly newSessions = vi.spyOn(RhythmAudioEngine.prototype, "getNewAudioSession");

  async open(run: RhythmDrillRun): Promise<void> {
    run.open();
    await vi.waitUntil(() => run.state.sound.isReady);
    const latency = getEstimatedAudioLatency(getCurrentRhythmAudioEngine()) + habitNanos;
    DataStore.dispatch({ type: "SetAudioLatency", payload: { latency } });
  }

  /** The last one that the run has made. */
  get session(): RhythmAudioSession {
    return this.newSessions.mock.results.at(-1)!.value;
  }

  /** Lets what the run wants to play begin, and returns when its beginning is heard. */
  listen(): number {
    vi.advanceTimersByTime(loopIntervalMs);
    getCurrentRhythmAudioEngine()!.renderAudio(new Float32Array(1), new Float32Array(1), nanoTime());
    vi.advanceTimersByTime(1);
    return this.getHeardMs(0);
  }

  /** When the sounds are heard that a track has so far. */
  hear(track: RhythmTrack, skipped = 0): number[] {
    const items = this.session.getTrack(track)!.getItems().slice(skipped);
    return items.filter(({ volumeModifier }) => volumeModifier > 0).map(({ timecode }) => this.getHeardMs(timecode));
  }

  waitUntil(timeMs: number): void {
    vi.advanceTimersByTime(Math.max(0, Math.ceil(timeMs - performance.now())));
  }

  /** Waits for the moment, and gives the time stamp of a tap that is meant to meet it. */
  meet(heardMs: number): number {
    const tapNanos = Math.round(heardMs * 1_000_000) + habitNanos;
    this.waitUntil(tapNanos / 1_000_000);
    return tapNanos;
  }

  private getHeardMs(timecode: number): number {
    const latency = getEstimatedAudioLatency(getCurrentRhythmAudioEngine());
    return (this.session.getStartTime() + timecode + latency) / 1_000_000;
  }
}
