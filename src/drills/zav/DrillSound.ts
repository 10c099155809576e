import { getCurrentClassicAudioEngine, getStartedClassicAudioEngine } from "../../audio/audioEngines";
import type { AudioEngineListener } from "../../audio/mixer/AudioEngineListener";
import { RandomSoundBankHelper } from "../../audio/RandomSoundBankHelper";
import { AppId } from "../../core/AppId";
import { randomSoundBankOncePerDrill } from "../../core/ClassicSoundBank";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { SustainMode } from "../../core/choices/SustainMode";
import { ZAVDrillType } from "../ZAVDrillType";
import { timePhrase, type Phrase } from "./Phrase";

/** Plays what one run of a drill lets hear. */
export class DrillSound {
  /** How many questions the present instrument has played, for those who leave it to chance. */
  private questionsWithBank?: number;

  constructor(private readonly drillType: ZAVDrillType) {}

  /** Makes the first question sound without delay. */
  open(): void {
    getStartedClassicAudioEngine(AppId.ZAV);
  }

  /**
   * Comes before everything that is new to the ear, and never before what is heard again. Several phrases in a row count
   * as one when the first says that it `startsGroup`; `isForced` asks for another instrument in any case.
   */
  changeSoundBank(startsGroup = false, isForced = false): void {
    const { randomSoundBankFrequency: frequency } = SettingsStore.getState()[AppId.ZAV];
    const played = this.questionsWithBank;
    const canForce = isForced && frequency !== randomSoundBankOncePerDrill;
    if (played === undefined || played >= frequency || canForce) {
      RandomSoundBankHelper.setNextRandomSoundBank(AppId.ZAV);
      this.questionsWithBank = startsGroup ? 0 : 1;
      // What the user tries out has its own instrument, and so has the question after it.
      if (played !== undefined && canForce) this.questionsWithBank = frequency;
    } else if (!startsGroup) {
      this.questionsWithBank = played + 1;
    }
  }

  /** `onStarted` gets the moment at which the last note is heard, in ms of the page's clock. */
  play(phrase: Phrase, onStarted?: (lastNoteMs: number) => void): void {
    const engine = getStartedClassicAudioEngine(AppId.ZAV);
    const fadeOutMs = engine.getZAVCurrentSoundBankNotesFadeOutTime();
    const session = engine.getNewAudioSession();
    for (const { note, startMs, durationMs } of timePhrase(phrase, this.sustains())) {
      engine.addNoteToAudioSession(session, note, startMs, durationMs, fadeOutMs);
    }
    if (onStarted) {
      const listener: AudioEngineListener = {
        onAudioSessionStarted(started) {
          if (started !== session) return;
          engine.removeListener(listener);
          onStarted(engine.getLastNoteStartTime(session));
        },
        onAudioSessionEnded(ended) {
          if (ended === session) engine.removeListener(listener);
        },
      };
      engine.addListener(listener);
    }
    engine.startAudioSession(session);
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
    switch (this.drillType) {
      case ZAVDrillType.ChordRecognition:
      case ZAVDrillType.ChordDegreeRecognition:
        return chordSustainMode === SustainMode.SustainNotes;
      case ZAVDrillType.ScaleSpelling:
      case ZAVDrillType.ScaleRecognition:
      case ZAVDrillType.ScaleSpellingRecognition:
      case ZAVDrillType.MelodicDictation:
        // In a melody every note has its own time.
        return false;
      default:
        return intervalSustainMode === SustainMode.SustainNotes;
    }
  }
}
