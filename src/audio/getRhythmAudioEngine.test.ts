import { expect, test, vi } from "vitest";
import { AppId } from "../core/AppId";
import { SettingsStore, type SettingValue } from "../core/stores/SettingsStore";
import { AudioStatus } from "./mixer/AudioStatus";
import { stubSoundFiles } from "./mixer/audioForTests";
import { getCurrentRhythmAudioEngine, getRhythmAudioEngine } from "./getRhythmAudioEngine";

const set = (value: SettingValue) => SettingsStore.dispatch({ type: "SetValue", payload: value });

test("Kivrel's engine follows the settings, and is silenced only by what changes its sound", () => {
  stubSoundFiles(() => [0]);
  expect(getCurrentRhythmAudioEngine()).toBeUndefined();
  const engine = getRhythmAudioEngine(true);
  expect(engine.getTwoVoiceInstrument2SoundBank()?.getCodeName()).toBe("guitar");
  expect([engine.getMetronomePan(), engine.getTwoVoiceInstrument1Pan()]).toEqual([40, 70]);

  const stop = vi.spyOn(engine, "stopAllAudioSessions");
  set({ app: AppId.KIV, key: "metronomeVolumeModifier", value: 0.5 });
  expect(getRhythmAudioEngine()).toBe(engine);
  expect(stop).not.toHaveBeenCalled();
  set({ app: AppId.KIV, key: "stereoSound", value: false });
  set({ app: AppId.KIV, key: "instrumentSoundBank", value: "clave" });
  getRhythmAudioEngine();
  expect(stop).toHaveBeenCalled();
  expect(engine.getInstrumentSoundBank()?.getCodeName()).toBe("clave");
  expect(engine.getInstrumentPan()).toBe(50);

  vi.spyOn(engine, "getAudioStatus").mockReturnValue(AudioStatus.StoppingAudio);
  expect(getRhythmAudioEngine()).not.toBe(engine);
});
