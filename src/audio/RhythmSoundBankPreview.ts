import { AppId } from "../core/AppId";
import { ErrorHandler } from "../core/errors/ErrorHandler";
import { ErrorType } from "../core/errors/ErrorType";
import { SettingsStore } from "../core/stores/SettingsStore";
import { parseBars } from "../music/rhythm/rhythmNotation";
import { TimeSignature } from "../music/rhythm/TimeSignature";
import { getAudioEngineSampleRate } from "./audioEngines";
import { InstrumentSoundBank } from "./banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "./banks/MetronomeSoundBank";
import { getRhythmPans } from "./getRhythmAudioEngine";
import { centrePan } from "./mixer/AudioUtils";
import { RhythmAudioEngine } from "./rhythm/RhythmAudioEngine";
import type { RhythmAudioSession } from "./rhythm/RhythmAudioSession";

/** Each from 0 to 1. */
type RhythmVolumes = Record<`${"metronome" | "instrument" | "instrument1" | "instrument2"}VolumeModifier`, number>;

interface Preview {
  readonly volumes: RhythmVolumes;
  /** Sets the sound banks and writes the bar. */
  readonly write: (engine: RhythmAudioEngine, session: RhythmAudioSession) => void;
}

const fullVolumes: RhythmVolumes = {
  metronomeVolumeModifier: 1,
  instrumentVolumeModifier: 1,
  instrument1VolumeModifier: 1,
  instrument2VolumeModifier: 1,
};
const tempo = 120;

const barOf = (rhythm: string, meter = TimeSignature.TS_4_4) => parseBars(rhythm, meter, tempo)[0]!;
const getSettings = () => SettingsStore.getState()[AppId.KIV];

/** Not the engine of the drills, which must never play with volumes that the user has only tried. */
let previewAudioEngine: RhythmAudioEngine | undefined;
/** Begins when the one before it has faded out. Of several, only the last is still wanted. */
let waitingPreview: Preview | undefined;

/** Plays one bar with the sounds that are being chosen for Kivrel. An unknown sound bank plays nothing. */
export const RhythmSoundBankPreview = {
  /** Ahead of the first preview, so that it does not have to wait for the output. */
  initResources(): void {
    getEngine();
  },

  releaseResources(): void {
    waitingPreview = undefined;
    previewAudioEngine?.stopAllAudioSessions();
    previewAudioEngine?.stopAudioAtTheEndOfAudioSessionsAndClearResources();
    previewAudioEngine = undefined;
  },

  previewMetronomeSoundBank(codeName: string): void {
    const metronome = MetronomeSoundBank.getSoundBank(codeName);
    if (!metronome) return;
    play({
      volumes: fullVolumes,
      write(engine, session) {
        engine.setMetronomeSoundBank(metronome, centrePan, centrePan);
        engine.addBar(session, barOf("1"), { metronomeOnly: true, falloutNote: true });
      },
    });
  },

  /** Over the metronome of the settings. */
  previewInstrumentSoundBank(codeName: string, volumes = fullVolumes): void {
    const metronome = MetronomeSoundBank.getSoundBank(getSettings().metronomeSoundBank);
    const instrument = InstrumentSoundBank.getSoundBank(codeName);
    if (!metronome || !instrument) return;
    const { metronomePan, instrumentPan } = getRhythmPans();
    play({
      volumes,
      write(engine, session) {
        engine.setMetronomeSoundBank(metronome, metronomePan, metronomePan);
        engine.setInstrumentSoundBank(instrument, instrumentPan);
        engine.addBar(session, barOf("4 8 8 4", TimeSignature.TS_3_4));
      },
    });
  },

  /** The two voices of the settings over their metronome. */
  previewTwoVoiceInstrumentSoundBanks(volumes: RhythmVolumes): void {
    const settings = getSettings();
    const metronome = MetronomeSoundBank.getSoundBank(settings.metronomeSoundBank);
    const instrument1 = InstrumentSoundBank.getSoundBank(settings.twoVoiceInstrument1SoundBank);
    const instrument2 = InstrumentSoundBank.getSoundBank(settings.twoVoiceInstrument2SoundBank);
    if (!metronome || !instrument1 || !instrument2) return;
    const { twoVoiceMetronomePan, twoVoiceInstrument1Pan, twoVoiceInstrument2Pan } = getRhythmPans();
    play({
      volumes,
      write(engine, session) {
        engine.setMetronomeSoundBank(metronome, twoVoiceMetronomePan, twoVoiceMetronomePan);
        engine.setTwoVoiceInstrument1SoundBank(instrument1, twoVoiceInstrument1Pan);
        engine.setTwoVoiceInstrument2SoundBank(instrument2, twoVoiceInstrument2Pan);
        engine.addTwoStaffSystemBar(session, barOf("4 8 8 2"), barOf("2 4 4"));
      },
    });
  },
};

function getEngine(): RhythmAudioEngine {
  if (previewAudioEngine) return previewAudioEngine;
  const engine = new RhythmAudioEngine((error) => ErrorHandler.onError(error), getAudioEngineSampleRate());
  engine.addListener({ onAudioSessionEnded: startWaitingPreview });
  engine.startAudio();
  return (previewAudioEngine = engine);
}

function play(preview: Preview): void {
  getEngine().stopAllAudioSessions();
  waitingPreview = preview;
  startWaitingPreview();
}

function startWaitingPreview(): void {
  const [engine, preview] = [previewAudioEngine, waitingPreview];
  if (!engine || !preview || engine.getNumberOfActiveAudioSessions() > 0) return;
  waitingPreview = undefined;
  try {
    const { volumes } = preview;
    engine.setUserVolumeModifiers(
      volumes.metronomeVolumeModifier,
      volumes.instrumentVolumeModifier,
      volumes.instrument1VolumeModifier,
      volumes.instrument2VolumeModifier,
    );
    engine.startAudio();
    const session = engine.getNewAudioSession();
    preview.write(engine, session);
    engine.startAudioSession(session);
    engine.explainSilence();
  } catch (thrownError) {
    ErrorHandler.onError({ type: ErrorType.AudioEngineGeneralError, fatal: false, thrownError });
  }
}
