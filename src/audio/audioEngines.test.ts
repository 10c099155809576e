import { afterEach, expect, test, vi } from "vitest";
import { AppId } from "../core/AppId";
import { defaultAudioLatencyNs } from "../core/build";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SettingsStore } from "../core/stores/SettingsStore";
import {
  clearClassicAudioEngine,
  getClassicAudioEngine,
  getCurrentClassicAudioEngine,
  getEstimatedAudioLatency,
} from "./audioEngines";
import { AudioStatus } from "./mixer/AudioStatus";

const { ZAV, YOSK } = AppId;

afterEach(() => {
  clearClassicAudioEngine(ZAV);
  clearClassicAudioEngine(YOSK);
});

test("an app keeps its engine, which follows the settings, until it shuts down", () => {
  expect(getCurrentClassicAudioEngine(ZAV)).toBeUndefined();
  const engine = getClassicAudioEngine(ZAV);
  expect(getClassicAudioEngine(YOSK)).not.toBe(engine);
  SettingsStore.dispatch({ type: "SetValue", payload: { app: ZAV, key: "soundBank", value: ClassicSoundBank.Harp } });
  expect(getClassicAudioEngine(ZAV)).toBe(engine);
  expect(engine.getCurrentSoundBank()).toBe(ClassicSoundBank.Harp);

  const clearing = vi.spyOn(engine, "stopAudioAndClearResources").mockImplementation(() => {});
  vi.spyOn(engine, "getAudioStatus").mockReturnValue(AudioStatus.StoppingAudio);
  expect(getClassicAudioEngine(ZAV)).not.toBe(engine);
  expect(clearing).toHaveBeenCalled();
});

test("the latency is the usual one until an engine that plays knows better", () => {
  const engine = getClassicAudioEngine(ZAV);
  const estimate = vi.spyOn(engine, "getEstimatedAudioLatency").mockReturnValue(12_000_000);
  expect(getEstimatedAudioLatency(undefined)).toBe(defaultAudioLatencyNs);
  expect(getEstimatedAudioLatency(engine)).toBe(defaultAudioLatencyNs);
  vi.spyOn(engine, "getAudioStatus").mockReturnValue(AudioStatus.AudioStarted);
  expect(getEstimatedAudioLatency(engine)).toBe(12_000_000);
  estimate.mockReturnValue(-Infinity);
  expect(getEstimatedAudioLatency(engine)).toBe(defaultAudioLatencyNs);
});
