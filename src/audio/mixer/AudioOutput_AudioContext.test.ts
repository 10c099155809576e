import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AudioEngine } from "./AudioEngine";
import { AudioFileLocation } from "./AudioFileLocation";
import { AudioFileType } from "./AudioFileType";
import type { AudioSession } from "./AudioSession";
import { AudioStatus } from "./AudioStatus";
import { AudioUtils } from "./AudioUtils";
import { ChannelConfiguration } from "./ChannelConfiguration";
import { LoadMode } from "./LoadMode";
import { stubSoundFiles } from "./recordAudio";
import { SharedAudioContext } from "./SharedAudioContext";

const rate = 48000;

interface PlayedBuffer {
  readonly askedAt: number;
  readonly startTime: number;
  readonly samples: Float32Array;
}

let deviceRate: number;
/** How long the page did nothing. */
let heldUpMs: number;
/** How long the device waited for sound. */
let starvedMs: number;
let played: PlayedBuffer[];

/** Its clock stands still for 10 ms and then jumps, as that of the browser does. */
class FakeAudioContext {
  state = "running";
  readonly baseLatency = 0.01;
  readonly outputLatency = 0.03;
  readonly sampleRate: number;

  constructor(options?: { sampleRate: number }) {
    this.sampleRate = options?.sampleRate ?? deviceRate;
  }

  get currentTime() {
    return Math.floor((performance.now() - starvedMs) / 10) / 100;
  }

  getOutputTimestamp() {
    return { contextTime: this.currentTime - 0.03, performanceTime: this.currentTime * 1000 + starvedMs };
  }

  createBuffer(_channels: number, length: number, sampleRate: number) {
    const [left, right] = [new Float32Array(length), new Float32Array(length)];
    return { duration: length / sampleRate, getChannelData: (channel: number) => (channel === 0 ? left : right) };
  }

  createBufferSource() {
    const askedAt = this.currentTime;
    return {
      buffer: { getChannelData: (_channel: number) => new Float32Array(0) },
      connect: () => {},
      start(startTime: number) {
        played.push({ askedAt, startTime, samples: this.buffer.getChannelData(0) });
      },
    };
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
  deviceRate = rate;
  heldUpMs = 0;
  starvedMs = 0;
  played = [];
  onError.mockClear();
  // Every millisecond has a value of its own, which tells the place in the file.
  stubSoundFiles(() => Int16Array.from({ length: 3 * rate }, (_, i) => 1 + Math.floor(i / 48)));
  engine = new AudioEngine(onError, rate, 0, 2);
  const { WAV } = AudioFileType;
  engine.addAudioSource(
    "ramp",
    WAV,
    AudioFileLocation.RhythmDatatable,
    "",
    ChannelConfiguration.Mono,
    null,
    LoadMode.Full,
  );
  await vi.advanceTimersByTimeAsync(123);
});

afterEach(async () => {
  await SharedAudioContext.getInstance()?.close();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

function play(): AudioSession {
  const session = engine.getNewAudioSession();
  session.addItem(0, engine.getAudioSource("ramp")!, 0, 1, 0);
  engine.startAudioSession(session);
  return session;
}

/** The time of the first sound, on the context's clock. */
function getOnset(): number {
  const buffer = played.find(({ samples }) => samples.some((sample) => sample !== 0))!;
  return buffer.startTime + buffer.samples.findIndex((sample) => sample !== 0) / rate;
}

/** Each buffer comes before its time, and ends with what belongs to that moment. */
function expectEverythingInItsPlace(onset: number, buffers: readonly PlayedBuffer[]) {
  for (const { askedAt, startTime, samples } of buffers) {
    expect(startTime).toBeGreaterThan(askedAt);
    const place = startTime + samples.length / rate - onset;
    if (place > 0 && place < 3) expect(Math.abs(samples.at(-1)! * 32768 - place * 1000)).toBeLessThan(1.1);
  }
}

test("one buffer follows the other without a gap, and none is mixed long before its time", async () => {
  engine.startAudio();
  play();
  await vi.advanceTimersByTimeAsync(3000);
  expect(played.length).toBeGreaterThan(70);
  for (const [i, { askedAt, startTime }] of played.entries()) {
    if (i > 0) expect(startTime).toBeCloseTo(played[i - 1]!.startTime + 0.04, 9);
    expect(startTime - askedAt).toBeLessThan(0.041);
  }
  expectEverythingInItsPlace(getOnset(), played);
});

test("after the page was held up, the music goes on where it would have been", async () => {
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

test("after the device had to wait for sound, the music is in time again", async () => {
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

test("a session knows to the millisecond when it is heard, although the page wakes up when it can", async () => {
  engine.startAudio();
  const delays: number[] = [];
  for (const waitMs of [333, 335, 341, 357, 379]) {
    await vi.advanceTimersByTimeAsync(waitMs);
    played = [];
    const session = play();
    await vi.advanceTimersByTimeAsync(100);
    delays.push(getOnset() * 1000 - session.getStartTime() / 1_000_000);
    engine.stopAudioSession(session, 0);
  }
  expect(Math.max(...delays) - Math.min(...delays)).toBeLessThan(0.1);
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
