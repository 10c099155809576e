import { AppId } from "../core/AppId";
import { ErrorHandler } from "../core/errors/ErrorHandler";
import { SettingsStore } from "../core/stores/SettingsStore";
import { audioEngines, getAudioEngineSampleRate, isShuttingDown } from "./audioEngines";
import { InstrumentSoundBank } from "./banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "./banks/MetronomeSoundBank";
import { centrePan } from "./mixer/AudioUtils";
import { RhythmAudioEngine } from "./rhythm/RhythmAudioEngine";

/** From 0 at the left to 100 at the right. The metronome of two voices is that of polyrhythms, too. */
const stereoPans = {
  metronomePan: 40,
  twoVoiceMetronomePan: 50,
  instrumentPan: 60,
  twoVoiceInstrument1Pan: 70,
  twoVoiceInstrument2Pan: 30,
};

const centredPans: typeof stereoPans = {
  metronomePan: centrePan,
  twoVoiceMetronomePan: centrePan,
  instrumentPan: centrePan,
  twoVoiceInstrument1Pan: centrePan,
  twoVoiceInstrument2Pan: centrePan,
};

const getSettings = () => SettingsStore.getState()[AppId.KIV];

/** The places of the metronome and the instruments between left and right. */
export function getRhythmPans(): typeof stereoPans {
  return getSettings().stereoSound ? stereoPans : centredPans;
}

/** The code name of a sound bank, and a volume from 0 to 1. */
interface SoundChoice {
  readonly soundBank: string;
  readonly volume: number;
}

/** One voice is played by `instrument`, two by the other ones. */
export type RhythmSoundChoices = Record<"metronome" | "instrument" | "instrument1" | "instrument2", SoundChoice>;

function getChoicesOfSettings(): RhythmSoundChoices {
  const settings = getSettings();
  return {
    metronome: { soundBank: settings.metronomeSoundBank, volume: settings.metronomeVolumeModifier },
    instrument: { soundBank: settings.instrumentSoundBank, volume: settings.instrumentVolumeModifier },
    instrument1: { soundBank: settings.twoVoiceInstrument1SoundBank, volume: settings.instrument1VolumeModifier },
    instrument2: { soundBank: settings.twoVoiceInstrument2SoundBank, volume: settings.instrument2VolumeModifier },
  };
}

/**
 * Made when there is none, and in step with the settings of Kivrel or with the sounds that are given in their place.
 * The instruments of two voices are loaded only for `twoVoice`.
 */
export function getRhythmAudioEngine(twoVoice = false, choices = getChoicesOfSettings()): RhythmAudioEngine {
  const engine = getUsableEngine();
  const pans = getRhythmPans();
  const { metronome, instrument, instrument1, instrument2 } = choices;
  const instrumentAt = (pan: number, { soundBank, volume }: SoundChoice) => ({
    soundBank: InstrumentSoundBank.getSoundBank(soundBank),
    pan,
    volume,
  });
  engine.setSounds({
    metronome: {
      soundBank: MetronomeSoundBank.getSoundBank(metronome.soundBank),
      pan: pans.metronomePan,
      twoVoicePan: pans.twoVoiceMetronomePan,
      volume: metronome.volume,
    },
    instrument: instrumentAt(pans.instrumentPan, instrument),
    instrument1: twoVoice ? instrumentAt(pans.twoVoiceInstrument1Pan, instrument1) : undefined,
    instrument2: twoVoice ? instrumentAt(pans.twoVoiceInstrument2Pan, instrument2) : undefined,
  });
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
