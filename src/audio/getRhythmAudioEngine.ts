import { AppConfig } from "../core/AppConfig";
import { AppId } from "../core/AppId";
import { ErrorHandler } from "../core/errors/ErrorHandler";
import { SettingsStore } from "../core/stores/SettingsStore";
import { audioEngines, getAudioEngineSampleRate, isShuttingDown } from "./audioEngines";
import { InstrumentSoundBank } from "./banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "./banks/MetronomeSoundBank";
import { centrePan } from "./mixer/AudioUtils";
import { RhythmAudioEngine } from "./rhythm/RhythmAudioEngine";

const withoutStereo = {
  metronomePan: centrePan,
  twoVoiceMetronomePan: centrePan,
  instrumentPan: centrePan,
  twoVoiceInstrument1Pan: centrePan,
  twoVoiceInstrument2Pan: centrePan,
};

const getSettings = () => SettingsStore.getState()[AppId.KIV];

/** Where the metronome and the instruments stand between left and right. */
export function getRhythmPans(): typeof withoutStereo {
  return getSettings().stereoSound ? AppConfig[AppId.KIV] : withoutStereo;
}

/** Made when there is none, and in step with the settings of Kivrel or with what is given in their place. */
export function getRhythmAudioEngine(
  twoVoice = false,
  metronome = MetronomeSoundBank.getSoundBank(getSettings().metronomeSoundBank),
  instrument = InstrumentSoundBank.getSoundBank(getSettings().instrumentSoundBank),
  instrument1 = InstrumentSoundBank.getSoundBank(getSettings().twoVoiceInstrument1SoundBank),
  instrument2 = InstrumentSoundBank.getSoundBank(getSettings().twoVoiceInstrument2SoundBank),
  metronomeVolume = getSettings().metronomeVolumeModifier,
  instrumentVolume = getSettings().instrumentVolumeModifier,
  instrument1Volume = getSettings().instrument1VolumeModifier,
  instrument2Volume = getSettings().instrument2VolumeModifier,
): RhythmAudioEngine {
  const engine = getUsableEngine();
  const pans = getRhythmPans();
  /** Whatever sounds was written for the old values, and fades out. */
  const change = <Values extends [unknown, ...unknown[]]>(
    current: Values,
    wanted: Values,
    set: (...values: Values) => void,
  ) => {
    if (current.every((value, i) => value === wanted[i])) return;
    engine.stopAllAudioSessions();
    set(...wanted);
  };
  change(
    [engine.getMetronomeSoundBank(), engine.getMetronomePan(), engine.getTwoVoiceMetronomePan()],
    [metronome, pans.metronomePan, pans.twoVoiceMetronomePan],
    (...values) => engine.setMetronomeSoundBank(...values),
  );
  change([engine.getInstrumentSoundBank(), engine.getInstrumentPan()], [instrument, pans.instrumentPan], (...values) =>
    engine.setInstrumentSoundBank(...values),
  );
  if (twoVoice) {
    change(
      [engine.getTwoVoiceInstrument1SoundBank(), engine.getTwoVoiceInstrument1Pan()],
      [instrument1, pans.twoVoiceInstrument1Pan],
      (...values) => engine.setTwoVoiceInstrument1SoundBank(...values),
    );
    change(
      [engine.getTwoVoiceInstrument2SoundBank(), engine.getTwoVoiceInstrument2Pan()],
      [instrument2, pans.twoVoiceInstrument2Pan],
      (...values) => engine.setTwoVoiceInstrument2SoundBank(...values),
    );
  }
  engine.setUserVolumeModifiers(metronomeVolume, instrumentVolume, instrument1Volume, instrument2Volume);
  return engine;
}

export function getStartedRhythmAudioEngine(twoVoice = false): RhythmAudioEngine {
  const engine = getRhythmAudioEngine(twoVoice);
  engine.startAudio();
  return engine;
}

/** Never makes one. */
export function getCurrentRhythmAudioEngine(): RhythmAudioEngine | undefined {
  return audioEngines[AppId.KIV];
}

function getUsableEngine(): RhythmAudioEngine {
  const current = audioEngines[AppId.KIV];
  if (current && !isShuttingDown(current)) return current;
  current?.stopAudioAndClearResources();
  const engine = new RhythmAudioEngine((error) => ErrorHandler.onError(error), getAudioEngineSampleRate());
  audioEngines[AppId.KIV] = engine;
  return engine;
}
