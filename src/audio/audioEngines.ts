import { AppId } from "../core/AppId";
import { defaultAudioLatencyNs } from "../core/build";
import { ErrorHandler } from "../core/errors/ErrorHandler";
import type { ErrorRecord } from "../core/errors/ErrorRecord";
import { SettingsStore } from "../core/stores/SettingsStore";
import { ClassicAudioEngine } from "./ClassicAudioEngine";
import { getCurrentSoundBank, type ClassicApp } from "./currentSoundBank";
import type { AudioEngine } from "./mixer/AudioEngine";
import { unknownAudioLatency } from "./mixer/AudioOutput_AudioContext";
import { AudioStatus } from "./mixer/AudioStatus";
import { AudioUtils } from "./mixer/AudioUtils";
import type { RhythmAudioEngine } from "./rhythm/RhythmAudioEngine";

/** An app gets its engine with its first sound. */
export const audioEngines: {
  [AppId.ZAV]?: ClassicAudioEngine;
  [AppId.YOSK]?: ClassicAudioEngine;
  [AppId.KIV]?: RhythmAudioEngine;
} = {};

/** All engines work at one rate, and there are sound files for two. */
export function getAudioEngineSampleRate(): number {
  const engine = audioEngines[AppId.ZAV] ?? audioEngines[AppId.YOSK] ?? audioEngines[AppId.KIV];
  return engine?.getOutputSampleRate() ?? AudioUtils.getDeviceOptimalSampleRate() ?? 48000;
}

/** Made when there is none, and in step with the settings. */
export function getClassicAudioEngine(app: ClassicApp): ClassicAudioEngine {
  const soundBank = getCurrentSoundBank(app);
  const current = audioEngines[app];
  if (current && !isShuttingDown(current)) {
    current.setSoundBank(soundBank);
    return current;
  }
  current?.stopAudioAndClearResources();
  const { audioBufferSizeMultiplier } = SettingsStore.getState()[app];
  const rate = getAudioEngineSampleRate();
  const onError = (error: ErrorRecord) => ErrorHandler.onError(error);
  const engine = new ClassicAudioEngine(onError, rate, audioBufferSizeMultiplier, soundBank);
  audioEngines[app] = engine;
  return engine;
}

export function getStartedClassicAudioEngine(app: ClassicApp): ClassicAudioEngine {
  const engine = getClassicAudioEngine(app);
  engine.startAudio();
  return engine;
}

/** Never makes one: leaving a silent app costs nothing. */
export function getCurrentClassicAudioEngine(app: ClassicApp): ClassicAudioEngine | undefined {
  return audioEngines[app];
}

/** Lets what is playing fade out. The next sound makes a new engine. */
export function clearClassicAudioEngine(app: ClassicApp): void {
  const engine = audioEngines[app];
  if (!engine) return;
  engine.stopAllAudioSessions();
  engine.stopAudioAtTheEndOfAudioSessionsAndClearResources();
  delete audioEngines[app];
}

/** How long a sound is on its way to the ear, in nanoseconds. */
export function getEstimatedAudioLatency(engine: AudioEngine | undefined): number {
  if (!engine || engine.getAudioStatus() === AudioStatus.AudioNotStarted) return defaultAudioLatencyNs;
  const latency = engine.getEstimatedAudioLatency();
  return latency === unknownAudioLatency ? defaultAudioLatencyNs : latency;
}

/** Such an engine cannot be started again. */
export function isShuttingDown(engine: AudioEngine): boolean {
  const { StoppingAudio, StoppingAudioAndClearingResources } = AudioStatus;
  return [StoppingAudio, StoppingAudioAndClearingResources].includes(engine.getAudioStatus());
}
