import { getEstimatedAudioLatency } from "../../audio/audioEngines";
import type { AudioEngineListener } from "../../audio/mixer/AudioEngineListener";
import type { RhythmAudioEngine } from "../../audio/rhythm/RhythmAudioEngine";
import type { RhythmAudioSession } from "../../audio/rhythm/RhythmAudioSession";
import { RhythmTrack } from "../../audio/rhythm/RhythmTrack";
import type { BarOptions } from "../../audio/rhythm/RhythmSystem";
import type { Staff } from "../../music/staff/Staff";

const voiceTracks = [RhythmTrack.Instrument, RhythmTrack.SecondaryInstrument];

/** For each voice the takes of its notes, in their order. */
export type Samples = readonly (readonly string[])[];

/** One playing, from its count-off to its last sound. More can be added while it plays. */
export class RhythmPlayback {
  readonly session: RhythmAudioSession;
  private listener?: AudioEngineListener;

  /** Given the samples of an earlier playback, the notes sound exactly as they did there. */
  constructor(
    readonly engine: RhythmAudioEngine,
    samples: Samples = [],
  ) {
    this.session = engine.getNewAudioSession();
    for (const [voice, IDs] of samples.entries()) this.session.setAudioSourceIDsToUse(voiceTracks[voice]!, IDs);
  }

  /** Adds the fallout note too where the staff shows one. */
  addStaff(staff: Staff, options: BarOptions): void {
    const withFallout = { falloutNote: staff.isFalloutNoteDisplayed(), ...options };
    if (staff.isTwoStaffSystem()) this.engine.addTwoStaffSystemBars(this.session, staff.getBars(), withFallout);
    else this.engine.addBars(this.session, staff.getBars(), withFallout);
  }

  getSamples(): Samples {
    return voiceTracks.map((track) => {
      const IDs: string[] = [];
      this.session.getUsedAudioSourceIDs(track, IDs);
      return IDs;
    });
  }

  /** How much later than its timecode a sound is heard. */
  getLatencyNanos(): number {
    return getEstimatedAudioLatency(this.engine);
  }

  /**
   * `onStarted` gets the time of the page's clock from which the timecodes count. `onLost` is called when the sound device
   * fails before the end. Neither is called after `stop`.
   */
  start(onStarted: (startNanos: number) => void, onLost?: () => void): void {
    this.listener = {
      onAudioSessionStarted: (session) => {
        if (session === this.session) onStarted(session.getStartTime());
      },
      onAudioSessionLost: (session) => {
        if (session === this.session) onLost?.();
      },
    };
    this.engine.addListener(this.listener);
    this.engine.startAudioSession(this.session);
    this.engine.explainSilence();
  }

  stop(): void {
    if (this.listener) this.engine.removeListener(this.listener);
    this.engine.stopAudioSession(this.session);
  }
}
