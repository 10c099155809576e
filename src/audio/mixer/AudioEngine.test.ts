import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { SoundBankStorage } from "../banks/SoundBankStorage";
import { RhythmAudioEngine } from "../rhythm/RhythmAudioEngine";
import { AudioEngine } from "./AudioEngine";
import { AudioFileLocation } from "./AudioFileLocation";
import { AudioFileType } from "./AudioFileType";
import type { AudioSession } from "./AudioSession";
import { AudioSessionStatus } from "./AudioSessionStatus";
import type { AudioSource } from "./AudioSource";
import { ChannelConfiguration } from "./ChannelConfiguration";
import { LoadMode } from "./LoadMode";
import { recordAudio, stubSoundFiles } from "./audioForTests";

const rate = 48000;
const framesPerMs = rate / 1000;
const nanosPerMs = 1_000_000;
const { Mono, Stereo } = ChannelConfiguration;

/** Half of full scale, on all frames: whatever the mixer does to it shows as the level. */
const level = (seconds: number, channels = 1) => new Float32Array(seconds * rate * channels).fill(16384);
const files: Record<string, ArrayLike<number>> = {
  second: level(1),
  long: level(10),
  stereo: level(1, Stereo).map((sample, i) => (i % 2 === 0 ? sample : -sample)),
  loud: level(1).fill(32767),
};

let engine: AudioEngine;
let events: string[];

beforeEach(() => {
  vi.useFakeTimers();
  stubSoundFiles((filename) => files[filename]);
  engine = new AudioEngine(() => events.push("error"), rate, { bufferSizeMultiplier: 2 });
  events = [];
  engine.addListener({
    onAudioSessionStarted: () => events.push("started"),
    onAudioSessionEnded: () => events.push("ended"),
  });
});

afterEach(() => vi.useRealTimers());

let sourceCount = 0;

function load(filename: string, channels = Mono, mode = LoadMode.Full): AudioSource {
  const ID = `${filename}/${sourceCount++}`;
  return engine.addAudioSource(
    ID,
    AudioFileType.WAV,
    AudioFileLocation.RhythmDatatable,
    filename,
    channels,
    null,
    mode,
  );
}

/** Left only, so that the gain is 1. */
function play(source: AudioSource, startMs = 0, fadeStartMs = -1, fadeMs = 0): AudioSession {
  const session = engine.getNewAudioSession();
  session.addItem(0, source, startMs * nanosPerMs, 1, 0, fadeStartMs < 0 ? -1 : fadeStartMs * nanosPerMs, fadeMs);
  engine.startAudioSession(session);
  return session;
}

/** Lets what has been asked for so far be read. */
const untilLoaded = () => vi.advanceTimersByTimeAsync(5);

test("each item begins at its frame, with its volume, its place between left and right and its length", async () => {
  const session = engine.getNewAudioSession();
  session.addItem(0, load("second"), 100.5 * nanosPerMs, 0.5, 100);
  session.addItem(3, load("stereo", Stereo), 1500 * nanosPerMs, 1, 50);
  session.setTrackVolume(3, 0.5);
  engine.startAudioSession(session);
  await untilLoaded();
  const { left, right } = await recordAudio(engine, 3);

  const first = 100.5 * framesPerMs;
  expect(right.subarray(first - 1, first + 1)).toEqual(Float32Array.of(0, 0.25));
  expect(right.subarray(first + rate - 1, first + rate + 1)).toEqual(Float32Array.of(0.25, 0));
  expect(left[first + 1]).toBeCloseTo(0);
  const second = 1500 * framesPerMs;
  expect([left[second - 1], right[second - 1]]).toEqual([0, 0]);
  expect(left[second]).toBeCloseTo(0.25 * Math.SQRT1_2);
  expect(right[second]).toBeCloseTo(-0.25 * Math.SQRT1_2);
  expect(left[second + rate]).toBe(0);
  expect(events).toEqual(["started", "ended"]);
});

test("an item fades out in a straight line, and nothing of it is heard afterwards", async () => {
  play(load("second"), 10, 300, 60);
  await untilLoaded();
  const { left } = await recordAudio(engine, 1);
  const fade = 300 * framesPerMs;
  expect(left[fade]).toBe(0.5);
  expect(left[fade + 1440]).toBeCloseTo(0.25);
  expect(left[fade + 2879]).toBeCloseTo(0, 3);
  expect(left.subarray(fade + 2880).every((sample) => sample === 0)).toBe(true);
});

test("a stopped session fades without a jump, even when it is stopped again with another fade", async () => {
  const session = play(load("long"));
  await untilLoaded();
  await recordAudio(engine, 0.2);
  engine.stopAudioSession(session, 400);
  const beginning = await recordAudio(engine, 0.12);
  engine.stopAudioSession(session);
  const end = await recordAudio(engine, 0.2);
  const left = [0.5, ...beginning.left, ...end.left];
  expect(Math.max(...left.slice(1).map((sample, i) => Math.abs(sample - left[i]!)))).toBeLessThan(0.5 / 2000);
  expect(end.left[50 * framesPerMs]).toBe(0);
  expect(session.getStatus()).toBe(AudioSessionStatus.Ended);
  expect(() => engine.startAudioSession(session)).toThrow("not in our pool");
});

test("however many play, the sum stays within full scale", async () => {
  const sources = [load("loud"), load("loud"), load("second")];
  for (const source of sources) play(source);
  await untilLoaded();
  const { left } = await recordAudio(engine, 0.5);
  expect(Math.max(...left)).toBe(1);
});

test("what is stopped while it still loads is neither heard nor said to have started", async () => {
  engine.stopAudioSession(play(load("second")));
  await untilLoaded();
  const { left } = await recordAudio(engine, 0.2);
  expect(left.every((sample) => sample === 0)).toBe(true);
  expect(events).toEqual(["ended"]);
});

test("sixteen sessions play at once, and the next one waits for its turn", async () => {
  // Assembled, but never played: it takes nobody's place.
  engine.getNewAudioSession();
  const source = load("long");
  const sessions = Array.from({ length: 17 }, () => play(source));
  await untilLoaded();
  await recordAudio(engine, 0.1);
  expect(sessions.map((session) => session.getStatus()).indexOf(AudioSessionStatus.Starting)).toBe(16);
  engine.stopAudioSession(sessions[3]!, 0);
  await recordAudio(engine, 0.1);
  expect(sessions[16]!.getStatus()).toBe(AudioSessionStatus.Started);
});

test("items can be added to a session that plays, as long as their time has not come", async () => {
  const source = load("second");
  const session = play(source);
  await untilLoaded();
  await recordAudio(engine, 0.2);
  expect(() => session.addItem(1, source, 199 * nanosPerMs, 1, 0)).toThrow("already been written");
  session.addItem(1, source, 200 * nanosPerMs, 1, 0);
  const { left } = await recordAudio(engine, 0.04);
  expect(left[0]).toBe(1);
  session.addItem(1, source, 300 * nanosPerMs, 1, 0);
  expect(() => session.addItem(1, source, 299 * nanosPerMs, 1, 0)).toThrow("sequentially");
});

test("a streamed file is heard whole, sample by sample, in little memory", async () => {
  const samples = Float32Array.from({ length: 8 * rate }, (_, i) => ((i * 7919) % 65536) - 32768);
  files.noise = samples;
  const source = load("noise", Stereo, LoadMode.Stream);
  play(source);
  await untilLoaded();
  const { left } = await recordAudio(engine, 4.2);
  expect(left.subarray(0, 4 * rate).findIndex((sample, i) => sample !== samples[2 * i]! / 32768)).toBe(-1);
  expect(source.getTotalSizeInBytes()).toBeLessThan(120_000);
});

test("when reading falls behind there is a gap, and then the music goes on in its place", async () => {
  const samples = Float32Array.from({ length: 3 * rate }, (_, i) => 1 + Math.floor(i / framesPerMs));
  let release = () => {};
  const stuck = new Promise<void>((resolve) => (release = resolve));
  vi.mocked(SoundBankStorage.getAudioDataBlob).mockImplementation(async () => {
    const file = new Blob([new Uint8Array(44), Int16Array.from(samples)]);
    const slice = file.slice.bind(file);
    file.slice = (start = 0, end) => {
      const part = slice(start, end);
      const arrayBuffer = part.arrayBuffer.bind(part);
      part.arrayBuffer = () => (start > 100_000 ? stuck.then(arrayBuffer) : arrayBuffer());
      return part;
    };
    return file;
  });
  play(load("slow", Mono, LoadMode.Stream));
  await untilLoaded();
  const before = await recordAudio(engine, 2);
  release();
  await untilLoaded();
  const after = await recordAudio(engine, 1.2);
  expect(before.left.at(-1)).toBe(0);
  expect(after.left.subarray(0, rate).findIndex((sample, i) => sample !== samples[2 * rate + i]! / 32768)).toBe(-1);
  expect(events).toEqual(["started", "ended"]);
});

test("a rhythm that has fallen behind the clock catches up, and does not click", async () => {
  engine = new RhythmAudioEngine(() => events.push("error"), rate);
  const sampleAt = (ms: number) => 16384 * Math.sin((2 * Math.PI * 262 * ms) / 1000);
  files.tone = Float32Array.from({ length: rate }, (_, i) => sampleAt(i / framesPerMs));
  play(load("tone", Mono, LoadMode.Stream));
  await untilLoaded();
  const before = await recordAudio(engine, 0.2);
  await vi.advanceTimersByTimeAsync(30);
  const after = await recordAudio(engine, 0.2);
  expect(after.left[100 * framesPerMs]! * 32768).toBeCloseTo(sampleAt(330), -1);
  const left = [...before.left, ...after.left];
  const steepest = sampleAt(1 / framesPerMs) / 32768;
  expect(Math.max(...left.slice(1).map((sample, i) => Math.abs(sample - left[i]!)))).toBeLessThan(1.5 * steepest);
});

test("a file that breaks off ends its session, and the failure is told", async () => {
  // Half a sample too many.
  vi.mocked(SoundBankStorage.getAudioDataBlob).mockResolvedValue(new Blob([new Uint8Array(44 + 100_001)]));
  vi.spyOn(console, "error").mockImplementation(() => {});
  play(load("broken", Mono, LoadMode.Stream));
  await untilLoaded();
  await recordAudio(engine, 2);
  expect(events).toEqual(["started", "error", "ended"]);
});

test("a sample that is read just ahead of what is heard is read to its end once nobody plays it", async () => {
  const source = load("long", Mono, LoadMode.Progressive);
  const [first, second] = [play(source), play(source)];
  await untilLoaded();
  engine.stopAllAudioSessionsBut(second);
  await recordAudio(engine, 2);
  expect(first.getStatus()).toBe(AudioSessionStatus.Ended);
  expect(source.isLoaded()).toBe(false);
  engine.stopAudioSession(second);
  await recordAudio(engine, 1);
  expect(source.isLoaded()).toBe(true);
});

test.each([
  { from: LoadMode.Stream, to: LoadMode.Full, message: "that has its load mode set to" },
  { from: LoadMode.Full, to: LoadMode.Stream, message: "of an audio source to" },
])("a file that is read in mode $from is never kept in mode $to", ({ from, to, message }) => {
  const source = load("second", Mono, from);
  expect(() => source.setLoadMode(to)).toThrow(message);
  expect(source.getLoadMode()).toBe(from);
});

test("sessions are started, stopped and found by their IDs until the engine has no more room for ended ones", async () => {
  engine = new AudioEngine(() => {}, rate, { bufferSizeMultiplier: 2, numberOfAudioSessionsToKeep: 1 });
  const source = load("second");
  const IDs = ["first", "second", "last"].map(() => {
    const session = engine.getNewAudioSession();
    session.addItemToDefaultTrack(source, 0, 1, 0);
    engine.startAudioSession(session.getID());
    return session.getID();
  });
  const getStatuses = () => IDs.map((ID) => engine.getAudioSession(ID)?.getStatus());
  await untilLoaded();
  await recordAudio(engine, 0.1);
  engine.stopAudioSession(IDs[1]!, 0);
  await recordAudio(engine, 0.1);
  expect(getStatuses()).toEqual([AudioSessionStatus.Started, undefined, AudioSessionStatus.Started]);
  expect(() => engine.startAudioSession(IDs[1]!)).toThrow("Can't start a null audio session");
  await recordAudio(engine, 1);
  expect(getStatuses()).toEqual([undefined, undefined, AudioSessionStatus.Ended]);
});

test("stopping a session that has long ended does no harm to the one that has taken over its source", async () => {
  const first = play(load("second", Mono, LoadMode.Stream));
  await untilLoaded();
  await recordAudio(engine, 1.2);
  const source = load("long", Mono, LoadMode.Stream);
  play(source);
  await untilLoaded();
  await recordAudio(engine, 0.2);
  expect(first.contains(source)).toBe(true);
  engine.stopAudioSession(first);
  const { left } = await recordAudio(engine, 1);
  expect(left.at(-1)).toBe(0.5);
});

test.each([
  { what: "gives its memory to the next one", held: false },
  { what: "stays while a list holds it", held: true },
])("beyond the memory cap, a sample that nobody plays $what", async ({ held }) => {
  class EngineWithLists extends AudioEngine {
    protected override isAudioSourceHeld = () => held;
  }
  engine = new EngineWithLists(() => {}, rate, { bufferSizeMultiplier: 2, maximumMemoryToUseInKB: 10 });
  const first = load("second");
  await untilLoaded();
  const next = load("long");
  expect(next === first).toBe(!held);
  expect(first.getID()).toMatch(held ? /^second/ : /^long/);
});
