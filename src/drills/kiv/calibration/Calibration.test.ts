import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getEstimatedAudioLatency } from "../../../audio/audioEngines";
import { getCurrentRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { recordAudio, stubSoundFiles } from "../../../audio/mixer/audioForTests";
import { loopIntervalMs } from "../../../core/build";
import { DataStore } from "../../../core/stores/DataStore";
import { nanoTime } from "../../../core/utils/time";
import { Calibration } from "./Calibration";
import { CalibrationStep } from "./CalibrationStep";
import { beatNanos } from "./Clicks";

const { Introduction, Listen, Synchronized, Accurate, Ready, Tap, Done, Continue, Finish } = CalibrationStep;
const beatSeconds = beatNanos / 1_000_000_000;

let calibration: Calibration;
let timer: ReturnType<typeof setInterval>;
/** The steps that were shown, each with its time in seconds. */
let shown: { step: CalibrationStep; time: number }[];

beforeEach(() => {
  vi.useFakeTimers();
  stubSoundFiles(() => [32767]);
  shown = [];
  calibration = new Calibration(() => shown.push({ step: calibration.step, time: performance.now() / 1000 }));
  calibration.open();
  getCurrentRhythmAudioEngine()!.onAudioStarted();
  timer = setInterval(() => calibration.tick(nanoTime()), loopIntervalMs);
});

afterEach(() => {
  clearInterval(timer);
  calibration.close();
  // Without a loudspeaker nobody else tells the engine that it has come to rest.
  getCurrentRhythmAudioEngine()!.onAudioStopped();
  DataStore.dispatch({ type: "SetAudioLatency", payload: { latency: 0 } });
  vi.useRealTimers();
});

/** Lets time pass, and returns how many clicks sounded. */
async function listen(seconds: number): Promise<number> {
  const { left } = await recordAudio(getCurrentRhythmAudioEngine()!, seconds);
  return left.filter((level) => level > 0).length;
}

/** One tap with every beat. */
async function tapAlong(times: number): Promise<void> {
  for (let tap = 0; tap < times; tap++) {
    await listen(beatSeconds);
    calibration.tap(nanoTime());
  }
}

/** Takes a whole beat, so that further taps can follow. */
async function finish(): Promise<ReturnType<typeof vi.fn>> {
  const onKept = vi.fn();
  calibration.finish(onKept);
  await listen(beatSeconds);
  return onKept;
}

test("the pulse leads from step to step, for as long as it is wanted", async () => {
  expect(await listen(3.6)).toBe(0);
  expect(await listen(20 * beatSeconds)).toBe(20);
  const firstClick = shown.find(({ step }) => step === Listen)!.time;
  const beats = shown.map(({ step, time }) => [step, Math.round((time - firstClick) / beatSeconds)]);
  expect(beats).toEqual([
    [Introduction, -4],
    [Listen, 0],
    [Synchronized, 4],
    [Accurate, 8],
    [Ready, 12],
    [Tap, 14],
  ]);
});

test("twelve taps are enough, and more are welcome", async () => {
  await listen(1);
  calibration.startOrRestart();
  calibration.tap(nanoTime());
  calibration.skipIntroduction();
  await tapAlong(11);
  expect([calibration.step, calibration.getNumberOfMissingTaps()]).toEqual([Tap, 1]);
  expect(await finish()).not.toHaveBeenCalled();
  await tapAlong(1);
  expect(calibration.step).toBe(Done);
  await tapAlong(3);
  expect(calibration.step).toBe(Continue);
  await tapAlong(3);
  expect(calibration.step).toBe(Finish);
  // Whoever drums away at the end has still tapped well enough.
  for (let tap = 0; tap < 40; tap++) calibration.tap(nanoTime() - tap * 1.1 * beatNanos);
  expect(await finish()).toHaveBeenCalledOnce();
  expect(DataStore.getState().audioLatency).toBeGreaterThan(0);
});

test("taps that do not follow the clicks are not measured, and it begins again", async () => {
  calibration.skipIntroduction();
  await listen(1);
  for (let tap = 0; tap < 18; tap++) calibration.tap(nanoTime() + tap * 1.1 * beatNanos);
  expect(shown.map(({ step }) => step)).not.toContain(Done);
  await listen(1);
  expect([calibration.step, calibration.isRepeated, calibration.hasTaps()]).toEqual([Introduction, true, false]);
  calibration.skipIntroduction();
  await tapAlong(12);
  expect(calibration.step).toBe(Done);
});

test("whoever does not find the beat in two rounds goes on with the delay of the sound device", async () => {
  for (const round of [1, 2]) {
    expect(calibration.isRepeated).toBe(round === 2);
    calibration.skipIntroduction();
    // The second time, they do not even wait for the first click.
    if (round === 1) await listen(1);
    for (let tap = 0; tap < 18; tap++) calibration.tap(nanoTime() + tap * 1.1 * beatNanos);
    await listen(1);
  }
  expect([calibration.step, calibration.isReported]).toEqual([Done, true]);
  expect(await finish()).toHaveBeenCalledOnce();
  expect(DataStore.getState().audioLatency).toBe(getEstimatedAudioLatency(getCurrentRhythmAudioEngine()));
});

test("whoever finds the beat only after some taps needs a few more, and no new start", async () => {
  calibration.skipIntroduction();
  await listen(1);
  for (const delayMs of [400, 340, 280, 220, 160, 100]) {
    await listen(beatSeconds);
    calibration.tap(nanoTime() + delayMs * 1_000_000);
  }
  await tapAlong(6);
  expect([calibration.step, calibration.getNumberOfMissingTaps()]).toEqual([Tap, 6]);
  await tapAlong(6);
  expect(calibration.step).toBe(Done);
});

test("whoever leaves at once keeps the old value", async () => {
  calibration.skipIntroduction();
  await tapAlong(12);
  calibration.finish();
  calibration.close();
  await listen(1);
  expect(DataStore.getState().audioLatency).toBe(0);
});

test("taps to clicks that the sound device has cut off are not measured", async () => {
  calibration.startOrRestart();
  calibration.skipIntroduction();
  await tapAlong(6);
  getCurrentRhythmAudioEngine()!.onAudioLost();
  vi.advanceTimersByTime(1000);
  expect([calibration.step, calibration.hasTaps()]).toEqual([Introduction, false]);
});
