import { getCurrentClassicAudioEngine, getStartedClassicAudioEngine } from "../../audio/audioEngines";
import type { AudioEngineListener } from "../../audio/mixer/AudioEngineListener";
import { AudioStatus } from "../../audio/mixer/AudioStatus";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { SustainMode } from "../../core/choices/SustainMode";
import type { ZAVDrillType } from "../ZAVDrillType";
import { zavTasks } from "../zavTasks";
import { timePhrase, type Phrase } from "./Phrase";

/** Plays what one run of a drill lets hear. */
export class DrillSound {
  constructor(private readonly drillType: ZAVDrillType) {}

  /** Makes the first question sound without delay. */
  open(): void {
    getStartedClassicAudioEngine(AppId.ZAV);
  }

  /** The sound device does not work yet, or no more, and what is played waits for it. */
  isWaiting(): boolean {
    return getCurrentClassicAudioEngine(AppId.ZAV)?.getAudioStatus() === AudioStatus.AudioStarting;
  }

  /** For a user who answers what cannot be heard. */
  explainSilence(): void {
    getCurrentClassicAudioEngine(AppId.ZAV)?.explainSilence();
  }

  /**
   * `onStarted` gets the moment at which the last note is heard, in ms of the page's clock. `onLost` is called when the
   * sound device fails before the end.
   */
  play(phrase: Phrase, onStarted?: (lastNoteMs: number) => void, onLost?: () => void): void {
    const engine = getStartedClassicAudioEngine(AppId.ZAV);
    const fadeOutMs = engine.getZAVCurrentSoundBankNotesFadeOutTime();
    const session = engine.getNewAudioSession();
    for (const { note, startMs, durationMs } of timePhrase(phrase, this.sustains())) {
      engine.addNoteToAudioSession(session, note, startMs, durationMs, fadeOutMs);
    }
    if (onStarted) {
      const listener: AudioEngineListener = {
        onAudioSessionStarted(started) {
          if (started === session) onStarted(engine.getLastNoteStartTime(session));
        },
        onAudioSessionLost(lost) {
          if (lost === session) onLost?.();
        },
        onAudioSessionEnded(ended) {
          if (ended === session) engine.removeListener(listener);
        },
      };
      engine.addListener(listener);
    }
    engine.startAudioSession(session);
    engine.explainSilence();
  }

  stop(): void {
    getCurrentClassicAudioEngine(AppId.ZAV)?.stopAllAudioSessions();
  }

  /** Lets the engine rest once all is silent. */
  close(): void {
    this.stop();
    getCurrentClassicAudioEngine(AppId.ZAV)?.stopAudioAtTheEndOfAudioSessions();
  }

  private sustains(): boolean {
    const { intervalSustainMode, chordSustainMode } = SettingsStore.getState()[AppId.ZAV];
    const { subject, question } = zavTasks[this.drillType];
    switch (subject) {
      case "Interval":
        return intervalSustainMode === SustainMode.SustainNotes;
      case "Chord":
      case "Degree":
        return (question === "heard" ? chordSustainMode : intervalSustainMode) === SustainMode.SustainNotes;
      case "Scale":
      case "Melody":
        // Here every note has its own time.
        return false;
    }
  }
}
