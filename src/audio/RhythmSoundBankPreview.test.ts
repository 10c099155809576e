import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../core/AppId";
import { kivSettingsDefaults } from "../core/stores/settingsDefaults";
import { SettingsStore } from "../core/stores/SettingsStore";
import { recordAudio, stubSoundFiles } from "./mixer/audioForTests";
import { RhythmAudioEngine } from "./rhythm/RhythmAudioEngine";
import { RhythmSoundBankPreview } from "./RhythmSoundBankPreview";

let engine: RhythmAudioEngine;

beforeEach(() => {
  vi.useFakeTimers();
  stubSoundFiles(() => new Float32Array(480).fill(16000));
  const startAudio = vi.spyOn(RhythmAudioEngine.prototype, "startAudio");
  RhythmSoundBankPreview.initResources();
  engine = startAudio.mock.contexts.at(-1) as RhythmAudioEngine;
});

afterEach(() => {
  RhythmSoundBankPreview.releaseResources();
  vi.useRealTimers();
});

/** When sounds begin, in eighth notes from the first. */
async function hearOnsets(): Promise<number[]> {
  const { left } = await recordAudio(engine, 3);
  const frames = [...left.keys()].filter((frame) => left[frame] !== 0 && !left[frame - 1]);
  return frames.map((frame) => Math.round(((frame - frames[0]!) * 4) / engine.getOutputSampleRate()));
}

test("a metronome is heard for a bar and a downbeat", async () => {
  RhythmSoundBankPreview.previewMetronomeSoundBank("digital");
  expect(await hearOnsets()).toEqual([0, 2, 4, 6, 8]);
});

test.each([
  { silent: "metronomeVolumeModifier", onsets: [0, 2, 3, 4] },
  { silent: "instrumentVolumeModifier", onsets: [0, 2, 4] },
])("with $silent at 0 an instrument's preview sounds at $onsets", async ({ silent, onsets }) => {
  RhythmSoundBankPreview.previewInstrumentSoundBank("clave", { ...kivSettingsDefaults, [silent]: 0 });
  expect(await hearOnsets()).toEqual(onsets);
});

test.each([true, false])("with stereo sound set to %s, two voices differ between left and right", async (value) => {
  SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.KIV, key: "stereoSound", value } });
  RhythmSoundBankPreview.previewTwoVoiceInstrumentSoundBanks(kivSettingsDefaults);
  const { left, right } = await recordAudio(engine, 3);
  expect(left.some((sample, frame) => sample !== right[frame])).toBe(value);
});

test("of the previews that wait for one to fade out only the last is played, and none once the screen is left", async () => {
  const started = vi.spyOn(engine, "startAudioSession");
  RhythmSoundBankPreview.previewInstrumentSoundBank("clave");
  await recordAudio(engine, 0.3);
  RhythmSoundBankPreview.previewMetronomeSoundBank("digital");
  RhythmSoundBankPreview.previewMetronomeSoundBank("drumsticks");
  await recordAudio(engine, 0.3);
  expect(engine.getMetronomeSoundBank()?.getCodeName()).toBe("drumsticks");
  RhythmSoundBankPreview.previewInstrumentSoundBank("snare");
  RhythmSoundBankPreview.releaseResources();
  await recordAudio(engine, 0.3);
  expect(started).toHaveBeenCalledTimes(2);
});
