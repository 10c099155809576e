import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { ErrorType } from "../../core/errors/ErrorType";
import { ClassicAudioEngine } from "../ClassicAudioEngine";
import { RhythmAudioEngine } from "../rhythm/RhythmAudioEngine";
import { AudioEngine } from "./AudioEngine";
import { AudioFileLocation } from "./AudioFileLocation";
import { AudioFileType } from "./AudioFileType";
import type { AudioSession } from "./AudioSession";
import { AudioStatus } from "./AudioStatus";
import { AudioUtils } from "./AudioUtils";
import { ChannelConfiguration } from "./ChannelConfiguration";
import { LoadMode } from "./LoadMode";
import { stubSoundFiles } from "./audioForTests";
import { SharedAudioContext } from "./SharedAudioContext";

const rate = 48000;

interface PlayedBuffer {
  readonly askedAt: number;
  readonly startTime: number;
  readonly samples: Float32Array;
  readonly gain: FakeGain;
}

/** Stays at 1 until it falls. */
interface FakeGain {
  fallsFrom: number;
  fallsTo: number;
}

const ordinaryDevice = { portionMs: 10, outputMs: 30 };
const deviceWithLargeBuffer = { portionMs: 2048 / 48, outputMs: 130 };
const wirelessHeadphones = { portionMs: 10, outputMs: 250 };

/** The amount of sound that the device takes at a time, and the time that this is on its way to the ear. */
let device: typeof ordinaryDevice;
let deviceRate: number;
/** How long the page did nothing. */
let heldUpMs: number;
/** How long the device waited for sound. */
let starvedMs: number;
/** Since when the device has stood still. */
let stuckSinceMs: number;
let played: PlayedBuffer[];

/** Its clock stands still and then jumps by a portion, as that of the browser does. */
class FakeAudioContext extends EventTarget {
  state = "running";
  readonly baseLatency = device.portionMs / 1000;
  readonly sampleRate: number;

  constructor(options?: { sampleRate: number }) {
    super();
    this.sampleRate = options?.sampleRate ?? deviceRate;
  }

  get currentTime() {
    const nowMs = Math.min(performance.now(), stuckSinceMs);
    return (Math.floor((nowMs - starvedMs) / device.portionMs) * device.portionMs) / 1000;
  }

  getOutputTimestamp() {
    return {
      contextTime: Math.max(0, this.currentTime - device.outputMs / 1000),
      performanceTime: this.currentTime * 1000 + starvedMs,
    };
  }

  createBuffer(_channels: number, length: number, sampleRate: number) {
    const [left, right] = [new Float32Array(length), new Float32Array(length)];
    return { duration: length / sampleRate, getChannelData: (channel: number) => (channel === 0 ? left : right) };
  }

  createBufferSource() {
    const askedAt = this.currentTime;
    let gain: FakeGain;
    return {
      buffer: { getChannelData: (_channel: number) => new Float32Array(0) },
      connect: (node: { falling: FakeGain }) => (gain = node.falling),
      start(startTime: number) {
        played.push({ askedAt, startTime, samples: this.buffer.getChannelData(0), gain });
      },
    };
  }

  createGain() {
    const falling: FakeGain = { fallsFrom: Infinity, fallsTo: Infinity };
    return {
      context: this,
      connect: () => {},
      falling,
      gain: {
        setValueAtTime: (_value: 1, time: number) => (falling.fallsFrom = time),
        linearRampToValueAtTime: (_value: 0, time: number) => (falling.fallsTo = time),
      },
    };
  }

  async suspend() {
    this.state = "suspended";
    stuckSinceMs = performance.now();
  }

  async resume() {
    if (this.state !== "suspended" || navigator.userActivation?.hasBeenActive === false) return;
    this.state = "running";
    // The clock stands still until the device has really started.
    setTimeout(() => {
      starvedMs += performance.now() - stuckSinceMs;
      stuckSinceMs = Infinity;
    }, 100);
  }

  async close() {
    this.state = "closed";
  }
}

let engine: AudioEngine;
const onError = vi.fn();

beforeEach(async () => {
  vi.useFakeTimers();
  const now = performance.now.bind(performance);
  vi.spyOn(performance, "now").mockImplementation(() => now() + heldUpMs);
  vi.stubGlobal("AudioContext", FakeAudioContext);
  vi.stubGlobal("navigator", {});
  device = ordinaryDevice;
  deviceRate = rate;
  heldUpMs = 0;
  starvedMs = 0;
  stuckSinceMs = Infinity;
  played = [];
  onError.mockClear();
  // Every millisecond has a value of its own, which tells the place in the file.
  stubSoundFiles(() => Int16Array.from({ length: 3 * rate }, (_, i) => 1 + Math.floor(i / 48)));
  await prepare(new AudioEngine(onError, rate, { bufferSizeMultiplier: 2 }));
});

async function prepare(newEngine: AudioEngine, ...files: readonly string[]): Promise<void> {
  engine = newEngine;
  const { RhythmDatatable } = AudioFileLocation;
  for (const file of ["ramp", ...files]) {
    engine.addAudioSource(
      file,
      AudioFileType.WAV,
      RhythmDatatable,
      file,
      ChannelConfiguration.Mono,
      null,
      LoadMode.Full,
    );
  }
  await vi.advanceTimersByTimeAsync(123);
}

afterEach(async () => {
  engine.stopAudio();
  await vi.advanceTimersByTimeAsync(1000);
  await SharedAudioContext.getInstance()?.close();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** Every so often the sound begins once more, if that is given. */
function play(file = "ramp", everyMs = Infinity): AudioSession {
  const session = engine.getNewAudioSession();
  for (let ms = 0; ms < 1000; ms += everyMs) session.addItem(0, engine.getAudioSource(file)!, ms * 1_000_000, 1, 0);
  engine.startAudioSession(session);
  return session;
}

/** The time of the first sound, on the context's clock. */
function getOnset(): number {
  const buffer = played.find(({ samples }) => samples.some((sample) => sample !== 0))!;
  return buffer.startTime + buffer.samples.findIndex((sample) => sample !== 0) / rate;
}

/** Returns the device's sound: all buffers added up, each in its place on the context's clock. */
function listen(): Float32Array {
  const heard = new Float32Array(Math.max(...played.map(getEndFrame)));
  for (const { startTime, samples, gain } of played) {
    const start = Math.round(startTime * rate);
    const [from, to] = [gain.fallsFrom * rate, gain.fallsTo * rate];
    for (const [i, sample] of samples.entries()) {
      const frame = start + i;
      heard[frame]! += sample * (frame <= from ? 1 : Math.max(0, (to - frame) / (to - from)));
    }
  }
  return heard;
}

const getEndFrame = ({ startTime, samples }: PlayedBuffer) => Math.round(startTime * rate) + samples.length;

/** From the first sound on. */
function countSilentFrames(): number {
  return listen()
    .subarray(Math.round(getOnset() * rate))
    .filter((sample) => sample === 0).length;
}

/** Each buffer comes before its time, and at its end is heard what belongs to that moment. */
function expectEverythingInItsPlace(onset: number, buffers: readonly PlayedBuffer[]) {
  const heard = listen();
  for (const buffer of buffers) {
    expect(buffer.startTime).toBeGreaterThan(buffer.askedAt);
    const end = getEndFrame(buffer);
    const place = end / rate - onset;
    if (place > 0 && place < 3) expect(Math.abs(heard[end - 1]! * 32768 - place * 1000)).toBeLessThan(1.1);
  }
}

test.each([
  { what: "notes", on: "an ordinary device", ...ordinaryDevice, busyMs: 60 },
  { what: "notes", on: "a device with a large buffer", ...deviceWithLargeBuffer, busyMs: 60 },
  { what: "rhythms", on: "an ordinary device", ...ordinaryDevice, busyMs: 140 },
  { what: "rhythms", on: "a device with a large buffer", ...deviceWithLargeBuffer, busyMs: 100 },
])("$what have no hole on $on, though the page is busy for $busyMs ms", async ({ what, busyMs, ...rest }) => {
  device = rest;
  if (what === "rhythms") await prepare(new RhythmAudioEngine(onError, rate));
  engine.startAudio();
  await vi.advanceTimersByTimeAsync(200);
  play();
  // Each time at another point between two buffers.
  for (let stall = 0; stall < 8; stall++) {
    await vi.advanceTimersByTimeAsync(110);
    heldUpMs += busyMs;
  }
  await vi.advanceTimersByTimeAsync(100);
  expect(countSilentFrames()).toBe(0);
  expectEverythingInItsPlace(getOnset(), played);
});

test.each([
  { on: "an ordinary device", ...ordinaryDevice },
  { on: "a device with a large buffer", ...deviceWithLargeBuffer },
  { on: "wireless headphones", ...wirelessHeadphones },
])("on $on a rhythm can be added to 300 ms ahead", async (slowDevice) => {
  device = slowDevice;
  await prepare(new RhythmAudioEngine(onError, rate));
  engine.startAudio();
  await vi.advanceTimersByTimeAsync(300);
  const session = play();
  for (let tick = 0; tick < 20; tick++) {
    await vi.advanceTimersByTimeAsync(16);
    const timecode = (performance.now() + 300) * 1_000_000 - session.getStartTime();
    expect(() => session.addItem(1, engine.getAudioSource("ramp")!, timecode, 1, 0)).not.toThrow();
  }
});

test("a new sound does not wait behind the queue, and leaves alone what is playing", async () => {
  engine.startAudio();
  await vi.advanceTimersByTimeAsync(300);
  const askedMs = performance.now();
  const first = play();
  await vi.advanceTimersByTimeAsync(300);
  expect(getOnset() * 1000 - askedMs).toBeLessThanOrEqual(40);
  const second = play();
  await vi.advanceTimersByTimeAsync(300);
  const onset = Math.round(getOnset() * rate);
  const entry = Math.round(((second.getStartTime() - first.getStartTime()) * rate) / 1_000_000_000);
  const ramp = (frame: number) => (frame < 0 ? 0 : 1 + Math.floor(frame / 48));
  const heard = listen().subarray(onset);
  expect(heard.findIndex((sample, i) => Math.round(sample * 32768) !== ramp(i) + ramp(i - entry))).toBe(-1);
});

test.each([
  { what: "a scale", createEngine: () => new ClassicAudioEngine(onError, rate, 2) },
  { what: "a scale", createEngine: () => new ClassicAudioEngine(onError, rate, 1), on: wirelessHeadphones },
  { what: "a rhythm", createEngine: () => new RhythmAudioEngine(onError, rate) },
])("when $what is played again, no note of the old run begins after the new first one", async (row) => {
  const { createEngine, on = ordinaryDevice } = row;
  device = on;
  const [oldLevel, newLevel, noteMs] = [1 / 128, 0.5, 60];
  stubSoundFiles((name) => new Float32Array(rate).fill(32768 * (name === "old" ? oldLevel : newLevel)));
  await prepare(createEngine(), "old", "new");
  engine.startAudio();
  for (let heardMs = 300; heardMs < 300 + noteMs; heardMs += 3) {
    await vi.advanceTimersByTimeAsync(300);
    played = [];
    const run = play("old", noteMs);
    await vi.advanceTimersByTimeAsync(heardMs);
    const [first] = played;
    // As Kivrel does it. In the other apps, what is new silences the rest by itself.
    if (engine instanceof RhythmAudioEngine) engine.stopAudioSession(run);
    play("new");
    await vi.advanceTimersByTimeAsync(300);
    engine.stopAllAudioSessions();

    const heard = listen();
    const start = heard.findIndex((level) => level >= newLevel);
    const levelBefore = oldLevel * Math.ceil((start - first!.startTime * rate) / (noteMs * 48));
    expect(heard[start - 1]).toBeCloseTo(levelBefore, 5);
    const steps = Array.from(heard.subarray(start, start + 200 * 48), (level, i) => level - heard[start + i - 1]!);
    expect(Math.max(...steps.slice(1))).toBeLessThan(1e-6);
    // Nothing breaks off either.
    expect(Math.min(...steps.slice(1))).toBeGreaterThan(-levelBefore / 100);
    expect(heard[start + 51 * 48]).toBeCloseTo(newLevel, 5);
  }
});

test("after the page was held up, notes go on where they were interrupted", async () => {
  engine.startAudio();
  play();
  await vi.advanceTimersByTimeAsync(500);
  heldUpMs = 2000;
  await vi.advanceTimersByTimeAsync(500);
  const heard = listen().filter((sample) => sample !== 0);
  expect(heard.length).toBeGreaterThan(0.9 * rate);
  expect(heard.findIndex((sample, i) => Math.round(sample * 32768) !== 1 + Math.floor(i / 48))).toBe(-1);
});

test("after the page was held up, a rhythm goes on where it would have been", async () => {
  await prepare(new RhythmAudioEngine(onError, rate));
  engine.startAudio();
  play();
  await vi.advanceTimersByTimeAsync(500);
  const onset = getOnset();
  heldUpMs = 777;
  const buffersBefore = played.length;
  await vi.advanceTimersByTimeAsync(500);
  expectEverythingInItsPlace(onset, played);
  const [first, second] = played.slice(buffersBefore);
  expect(first!.startTime + first!.samples.length / rate).toBeCloseTo(second!.startTime, 9);
});

test("what was asked for while the page was held up comes late, but from its beginning", async () => {
  engine.startAudio();
  await vi.advanceTimersByTimeAsync(500);
  play();
  heldUpMs = 300;
  await vi.advanceTimersByTimeAsync(500);
  expectEverythingInItsPlace(getOnset(), played);
});

test("after the device had to wait for sound, a rhythm is in time again", async () => {
  await prepare(new RhythmAudioEngine(onError, rate));
  engine.startAudio();
  play();
  await vi.advanceTimersByTimeAsync(500);
  const onset = getOnset();
  starvedMs = 35;
  await vi.advanceTimersByTimeAsync(500);
  expectEverythingInItsPlace(onset - starvedMs / 1000, played.slice(-5));
});

test("the first sound waits for a device that is slow to wake up", async () => {
  starvedMs = Infinity;
  engine.startAudio();
  const session = play();
  await vi.advanceTimersByTimeAsync(700);
  expect(session.getStartTime()).toBe(-1);
  starvedMs = performance.now();
  await vi.advanceTimersByTimeAsync(500);
  expectEverythingInItsPlace(getOnset(), played);
});

test.each([
  { on: "an ordinary device", ...ordinaryDevice },
  { on: "wireless headphones", ...wirelessHeadphones },
])("on $on a session is heard at its start time plus the estimated latency", async (someDevice) => {
  device = someDevice;
  engine.startAudio();
  for (const waitMs of [333, 335, 341, 357, 379]) {
    await vi.advanceTimersByTimeAsync(waitMs);
    played = [];
    const session = play();
    await vi.advanceTimersByTimeAsync(100);
    const expectedMs = (session.getStartTime() + engine.getEstimatedAudioLatency()) / 1_000_000;
    expect(getOnset() * 1000 + device.outputMs).toBeCloseTo(expectedMs, 1);
    engine.stopAudioSession(session, 0);
  }
});

describe("after silence", () => {
  const second = 1000;
  const hour = 3600 * second;

  test.each([second, hour])("of %d ms in a drill, the next sound comes as soon as any other, and whole", async (ms) => {
    engine.startAudio();
    engine.stopAudioSession(play(), 0);
    await vi.advanceTimersByTimeAsync(second);
    played = [];
    await vi.advanceTimersByTimeAsync(ms);
    expect(played).toEqual([]);
    const askedMs = performance.now();
    const session = play();
    await vi.advanceTimersByTimeAsync(300);
    expect(getOnset() * 1000 - askedMs).toBeLessThanOrEqual(40);
    expect(getOnset() * 1000 + device.outputMs).toBeCloseTo((session.getStartTime() + 80_000_000) / 1_000_000, 1);
    expectEverythingInItsPlace(getOnset(), played);
  });

  test.each([6 * second, hour])("of %d ms outside drills, a session still knows when it is heard", async (ms) => {
    engine.startAudio();
    await vi.advanceTimersByTimeAsync(second);
    engine.stopAudioAtTheEndOfAudioSessions();
    await vi.advanceTimersByTimeAsync(ms);
    expect(SharedAudioContext.getInstance()!.state).toBe("suspended");
    engine.startAudio();
    const session = play();
    await vi.advanceTimersByTimeAsync(500);
    const heardMs = getOnset() * 1000 + starvedMs + device.outputMs;
    expect(heardMs).toBeCloseTo((session.getStartTime() + engine.getEstimatedAudioLatency()) / 1_000_000, 1);
    expect(played.every(({ askedAt, startTime }) => startTime > askedAt)).toBe(true);
  });

  test("a device that has gone meanwhile is missed at once, and heard again when it is back", async () => {
    engine.startAudio();
    await vi.advanceTimersByTimeAsync(hour);
    stuckSinceMs = performance.now();
    await vi.advanceTimersByTimeAsync(8 * second);
    expect(engine.getAudioStatus()).toBe(AudioStatus.AudioStarting);
    expect(onError).toHaveBeenCalledOnce();
    const session = play();
    starvedMs += performance.now() - stuckSinceMs;
    stuckSinceMs = Infinity;
    await vi.advanceTimersByTimeAsync(second);
    expect(session.getStartTime()).toBeGreaterThan(0);
    expect(listen().find((sample) => sample !== 0)! * 32768).toBeCloseTo(1);
  });
});

describe("a device that", () => {
  const noSound = expect.objectContaining({ type: ErrorType.AudioDeviceError, display: true });

  test.each([
    { does: "never starts", startsAfterMs: Infinity, told: [[noSound]] },
    { does: "is only slow", startsAfterMs: 2500, told: [] },
  ])("$does: the user is told $told.length times", async ({ startsAfterMs, told }) => {
    starvedMs = Infinity;
    engine.startAudio();
    const session = play();
    await vi.advanceTimersByTimeAsync(Math.min(startsAfterMs, 10_000));
    expect(onError.mock.calls).toEqual(told);
    expect(session.getStartTime()).toBe(-1);
    starvedMs = performance.now();
    await vi.advanceTimersByTimeAsync(1000);
    expect(session.getStartTime()).toBeGreaterThan(0);
  });

  test("waits for the user's first click, or for nobody any more, is not missed", async () => {
    const context = SharedAudioContext.getInstance() as unknown as FakeAudioContext;
    vi.stubGlobal("navigator", { userActivation: { hasBeenActive: false } });
    await context.suspend();
    engine.startAudio();
    await vi.advanceTimersByTimeAsync(10_000);
    vi.stubGlobal("navigator", { userActivation: { hasBeenActive: true } });
    play();
    await vi.advanceTimersByTimeAsync(1000);
    engine.stopAllAudioSessions();
    engine.stopAudioAtTheEndOfAudioSessions();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(onError).not.toHaveBeenCalled();
    expect(engine.getAudioStatus()).toBe(AudioStatus.AudioStopped);
  });

  test("fails cuts off what it plays, and when it is back, what has been asked for since begins", async () => {
    const onAudioSessionLost = vi.fn();
    engine.addListener({ onAudioSessionLost });
    engine.startAudio();
    const [faded, cutOff] = [play(), play()];
    await vi.advanceTimersByTimeAsync(300);
    engine.stopAudioSession(faded, 5000);
    stuckSinceMs = performance.now();
    await vi.advanceTimersByTimeAsync(2500);
    expect(onAudioSessionLost).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1000);
    expect(onAudioSessionLost.mock.calls).toEqual([[cutOff]]);
    const next = play();
    await vi.advanceTimersByTimeAsync(3000);
    expect(onError.mock.calls).toEqual([[noSound]]);
    expect([next.getStartTime(), engine.getAudioStatus()]).toEqual([-1, AudioStatus.AudioStarting]);

    stuckSinceMs = Infinity;
    played = [];
    await vi.advanceTimersByTimeAsync(1000);
    expect(engine.getAudioStatus()).toBe(AudioStatus.AudioStarted);
    expectEverythingInItsPlace(getOnset(), played);
  });
});

test("a failure is told once, and the sound comes back", async () => {
  engine.startAudio();
  play();
  await vi.advanceTimersByTimeAsync(200);
  const mixing = vi.spyOn(engine, "renderAudio").mockImplementation(() => {
    throw new Error("Out of memory");
  });
  await vi.advanceTimersByTimeAsync(400);
  mixing.mockRestore();
  played = [];
  await vi.advanceTimersByTimeAsync(200);
  expect(onError).toHaveBeenCalledTimes(1);
  expect(played.at(-1)!.samples[0]).toBeGreaterThan(0);
});

test("audio that was to stop with the last session goes on when it is asked for again", async () => {
  const leaveDrill = () => {
    engine.stopAllAudioSessions();
    engine.stopAudioAtTheEndOfAudioSessions();
  };
  engine.startAudio();
  play();
  await vi.advanceTimersByTimeAsync(300);
  leaveDrill();
  engine.startAudio();
  const session = play();
  await vi.advanceTimersByTimeAsync(500);
  expect(engine.getAudioStatus()).toBe(AudioStatus.AudioStarted);
  expect(session.getStartTime()).toBeGreaterThan(0);

  leaveDrill();
  await vi.advanceTimersByTimeAsync(500);
  expect(engine.getAudioStatus()).toBe(AudioStatus.AudioStopped);
  engine.startAudio();
  await vi.advanceTimersByTimeAsync(100);
  expect(engine.getAudioStatus()).toBe(AudioStatus.AudioStarted);
});

test.each([
  { device: 44100, context: 44100 },
  { device: 48000, context: 48000 },
  { device: 96000, context: 48000 },
])("a device at $device Hz is given sound at $context Hz", ({ device, context }) => {
  deviceRate = device;
  expect(AudioUtils.getDeviceOptimalSampleRate()).toBe(context);
});
