import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { ErrorType } from "../core/errors/ErrorType";
import { Note } from "../music/pitch/Note";
import { NoteName } from "../music/pitch/NoteName";
import { Alteration } from "../music/pitch/Alteration";
import { ClassicAudioEngine } from "./ClassicAudioEngine";
import { recordAudio, stubSoundFiles } from "./mixer/audioForTests";

const rate = 48000;
const framesPerMs = rate / 1000;
/** The gain of the electric guitar, in the middle. */
const gain = 0.34 * Math.SQRT1_2;

const C4 = new Note(NoteName.C, Alteration.Natural, 4);
const E4 = new Note(NoteName.E, Alteration.Natural, 4);
const G4 = new Note(NoteName.G, Alteration.Natural, 4);

let engine: ClassicAudioEngine;
const onError = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  onError.mockClear();
  engine = new ClassicAudioEngine(onError, rate, 2, ClassicSoundBank.Guitar);
  // A note is a level of its own for two seconds: what is heard tells which notes sound. C is 0.01, C♯ 0.02 …
  stubSoundFiles((filename) => {
    const [, octave, semitone] = /^guitar_48000_(\d)_(\d+)$/.exec(filename) ?? [];
    return octave === "4" ? new Float32Array(2 * rate).fill((Number(semitone) + 1) * 327.68) : undefined;
  });
});

afterEach(() => vi.useRealTimers());

async function listen(seconds: number) {
  const { left } = await recordAudio(engine, seconds);
  return (ms: number) => left[Math.round(ms * framesPerMs)]! / gain;
}

const untilLoaded = () => vi.advanceTimersByTimeAsync(5);

const [c, e, g] = [0.01, 0.05, 0.08];

test("each note of a legato arpeggio makes way for the next one, and the last one rings out", async () => {
  engine.playNotes([C4, E4, G4], 435, true, 150);
  await untilLoaded();
  const levelAt = await listen(3);
  expect(levelAt(0)).toBeCloseTo(c);
  expect(levelAt(435 - 0.1)).toBeCloseTo(c);
  expect(levelAt(435)).toBeCloseTo(c + e);
  expect(levelAt(435 + 75)).toBeCloseTo(c / 2 + e);
  expect(levelAt(435 + 150)).toBeCloseTo(e);
  expect(levelAt(870)).toBeCloseTo(e + g);
  expect(levelAt(870 + 150)).toBeCloseTo(g);
  expect(levelAt(870 + 1999)).toBeCloseTo(g);
  expect(levelAt(870 + 2000)).toBe(0);
});

test("notes with their own times, and notes added to them while they sound", async () => {
  const session = engine.playNotesAtTimecodes([C4, E4], false, 0, 0, 100);
  await untilLoaded();
  await listen(0.2);
  engine.addNoteToAudioSession(session, G4, 400, 100, 50);
  const levelAt = await listen(0.6);
  expect(levelAt(399 - 200)).toBeCloseTo(c + e);
  expect(levelAt(400 - 200)).toBeCloseTo(c + e + g);
  expect(levelAt(550 - 200)).toBeCloseTo(c + e);
});

test("a new question silences the one before it, but not earlier than it sounds itself", async () => {
  engine.playNotes([C4, E4], 0);
  await untilLoaded();
  await listen(0.2);
  engine.playNote(G4);
  await untilLoaded();
  const levelAt = await listen(0.4);
  expect(levelAt(0)).toBeCloseTo(c + e + g);
  expect(levelAt(100)).toBeCloseTo(g);
});

test("of two notes struck at the same moment the second one is heard", async () => {
  engine.playNote(C4);
  engine.playNote(E4);
  await untilLoaded();
  const levelAt = await listen(1);
  expect(levelAt(200)).toBeCloseTo(e);
  expect(levelAt(900)).toBeCloseTo(e);
});

test("of all notes that wait for the sound device, only the last is heard", async () => {
  engine.startAudio();
  for (const note of [C4, G4, C4, E4]) engine.playNote(note);
  await untilLoaded();
  const levelAt = await listen(1);
  expect([levelAt(0), levelAt(900)]).toEqual([expect.closeTo(e), expect.closeTo(e)]);
});

test("a note that was stopped before it sounded leaves the next one alone", async () => {
  engine.stopAudioSession(engine.playNote(C4));
  engine.playNote(E4);
  await untilLoaded();
  const levelAt = await listen(1);
  expect(levelAt(0)).toBeCloseTo(e);
  expect(levelAt(900)).toBeCloseTo(e);
});

test("nothing clicks when questions follow each other quickly", async () => {
  const hz = 262;
  const amplitude = 8000;
  const steepest = ((2 * Math.PI * hz) / rate) * (amplitude / 32768) * gain;
  stubSoundFiles(() =>
    Float32Array.from({ length: rate }, (_, i) => amplitude * Math.sin((2 * Math.PI * hz * i) / rate)),
  );
  const heard: number[] = [0];
  for (const seconds of [0.3, 0.04, 0.08, 0.5]) {
    engine.playNotes([C4, E4, G4], 50, true, 150);
    await untilLoaded();
    for (const sample of (await recordAudio(engine, seconds)).left) heard.push(sample);
  }
  engine.stopAllAudioSessions();
  for (const sample of (await recordAudio(engine, 0.2)).left) heard.push(sample);
  const jumps = heard.slice(1).map((sample, i) => Math.abs(sample - heard[i]!));
  // Up to three notes of each of two questions at once.
  expect(Math.max(...jumps)).toBeLessThan(6 * steepest);
  expect(heard.at(-1)).toBe(0);
});

test("a drill learns when the last note is heard", async () => {
  vi.spyOn(engine, "getEstimatedAudioLatency").mockReturnValue(20_000_000);
  const session = engine.playNotes([C4, E4, G4], 435);
  await untilLoaded();
  await listen(0.1);
  expect(engine.getLastNoteStartTime(session)).toBe(session.getStartTime_uptimeMillis() + 870 + 20);
});

test("the user is told of a note that has no sound", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  engine.playNote(new Note(NoteName.C, Alteration.Natural, 7));
  await untilLoaded();
  expect(onError).toHaveBeenCalledWith(
    expect.objectContaining({ type: ErrorType.AudioEngineDataError, fatal: false, display: true }),
  );
});
