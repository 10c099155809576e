import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Bar } from "../../music/rhythm/Bar";
import { itemsOf } from "../../music/rhythm/rhythmForTests";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { InstrumentSoundBank } from "../banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "../banks/MetronomeSoundBank";
import { recordAudio, stubSoundFiles, type Recording } from "../mixer/audioForTests";
import { RhythmAudioEngine } from "./RhythmAudioEngine";
import type { RhythmAudioSession } from "./RhythmAudioSession";
import { RhythmTrack } from "./RhythmTrack";

const rate = 48000;
const [left, centre, right] = [0, 50, 100];
const classic = MetronomeSoundBank.getSoundBank("classic")!;
const bank = (codeName: string) => InstrumentSoundBank.getSoundBank(codeName)!;
const [piano, guitar, clave, chiptune] = ["piano", "guitar", "clave", "chiptune"].map(bank) as InstrumentSoundBank[];

/** Full scale or half of it, for as long as given: what is heard tells who plays, and since when. */
const sounds = [
  { file: /^metronome_\w+_0$/, level: 1, seconds: 0.01 },
  { file: /^metronome_\w+_1$/, level: 0.5, seconds: 0.01 },
  { file: /_release$/, level: 0.5, seconds: 0.1 },
  { file: /^instrument_(piano|guitar)/, level: 1, seconds: 10 },
  { file: /^instrument/, level: 1, seconds: 0.1 },
];

let engine: RhythmAudioEngine;
const onError = vi.fn();

beforeEach(async () => {
  vi.useFakeTimers();
  stubSoundFiles((filename) => {
    const { level, seconds } = sounds.find(({ file }) => file.test(filename))!;
    return new Float32Array(seconds * rate).fill(level * 32767);
  });
  engine = new RhythmAudioEngine(onError, rate);
  // The metronome on one side and the notes on the other.
  engine.setMetronomeSoundBank(classic!, left, left);
  engine.setInstrumentSoundBank(piano!, right);
  engine.setTwoVoiceInstrument1SoundBank(piano!, right);
  engine.setTwoVoiceInstrument2SoundBank(guitar!, left);
  engine.startAudio();
});

afterEach(() => vi.useRealTimers());

/** At 60 beats a minute, so that beats and seconds are the same. */
function barOf(rhythm: string, timeSignature = TimeSignature.TS_4_4): Bar {
  const bar = new Bar(timeSignature, 60);
  for (const item of itemsOf(rhythm)) bar.add(item);
  return bar;
}

async function play(write: (session: RhythmAudioSession) => void, seconds: number): Promise<Recording> {
  await vi.advanceTimersByTimeAsync(50);
  const session = engine.getNewAudioSession();
  write(session);
  engine.startAudioSession(session);
  return recordAudio(engine, seconds);
}

/** When something begins to sound, in frames, and by how much the level rises there. */
function findOnsets(side: Float32Array): { frame: number; rise: number }[] {
  const onsets = [];
  for (let frame = 0; frame < side.length; frame++) {
    const rise = side[frame]! - (side[frame - 1] ?? 0);
    if (rise > 0.01) onsets.push({ frame, rise });
  }
  return onsets;
}

const beatsOf = (side: Float32Array) => findOnsets(side).map(({ frame }) => frame / rate);

test.each([
  { rhythm: "1/4 1/8 1/8 1/4R 1/4", swing: false, beats: [0, 1, 1.5, 3] },
  { rhythm: "1/4 1/8 1/8 1/4R 1/4", swing: true, beats: [0, 1, 5 / 3, 3] },
  { rhythm: "3(:2){1/8} 1/8 1/8 1/8 1/2 TIE 1/4", swing: false, beats: [0, 1 / 3, 2 / 3, 1] },
])("$rhythm with swing $swing is struck at $beats", async ({ rhythm, swing, beats }) => {
  engine.setInstrumentSoundBank(clave!, right);
  const bar = barOf(rhythm);
  const recording = await play((session) => engine.addBar(session, bar, { swingEighths: swing }), 4.2);
  const onsets = findOnsets(recording.right);
  expect(onsets.length).toBe(beats.length);
  // A third of a beat is no whole number of nanoseconds.
  for (const [i, { frame }] of onsets.entries()) expect(Math.abs(frame - beats[i]! * rate)).toBeLessThanOrEqual(1);
  expect(beatsOf(recording.left)).toEqual([0, 1, 2, 3]);
  const [strong, ...weak] = findOnsets(recording.left).map(({ rise }) => rise);
  expect(strong).toBeCloseTo(classic.getVolumeModifier(), 3);
  for (const rise of weak) expect(rise).toBeCloseTo(classic.getVolumeModifier() / 2, 3);
});

test("a legato note is held over the bar line, then its string is damped, and a last note closes the staff", async () => {
  const bars = [barOf("1/2R 1/4R 1/4 TIE"), barOf("TIE 1/4 1/2R 1/4R")];
  const { right: notes } = await play((session) => engine.addBars(session, bars, { falloutNote: true }), 10);
  const volume = piano!.getVolumeModifier();
  const levelAt = (seconds: number) => notes[Math.round(seconds * rate)]!;
  expect(levelAt(2.999)).toBe(0);
  expect(levelAt(4.999)).toBeCloseTo(volume, 3);
  // After two seconds the release is 16 dB softer.
  expect(levelAt(5.05)).toBeCloseTo((volume / 2) * 10 ** (-16 / 20), 3);
  expect(levelAt(5.11)).toBe(0);
  expect(levelAt(8)).toBeCloseTo(volume, 3);
  expect(levelAt(9.2)).toBe(0);
});

test("a note that is tied through all bars sounds on into those that are added later", async () => {
  const bars = [barOf("1/2R 1/2 TIE"), barOf("TIE 1/1 TIE")];
  const { right: notes } = await play((session) => engine.addBars(session, bars, { tieExtensions: [1e9] }), 9.2);
  expect(notes[8.9 * rate]).toBeCloseTo(piano!.getVolumeModifier(), 3);
  expect(notes[9.15 * rate]).toBe(0);
});

test("a count-off of two beats stays audible when the metronome is off", async () => {
  engine.setUserVolumeModifiers(0, 0.5, 1, 1);
  const bar = barOf("1/4 1/2R", TimeSignature.TS_3_4);
  const ended = vi.fn();
  engine.addListener({ onAudioSessionEnded: ended });
  const recording = await play((session) => {
    engine.addAbbreviatedCountOff(session, bar);
    engine.addBar(session, bar);
  }, 4.9);
  expect(beatsOf(recording.left)).toEqual([0, 1]);
  expect(findOnsets(recording.right)[0]).toEqual({ frame: 2 * rate, rise: expect.closeTo(0.17, 3) });
  // The rests belong to the bar.
  expect(ended).not.toHaveBeenCalled();
  await recordAudio(engine, 0.3);
  expect(ended).toHaveBeenCalledOnce();
});

test("two voices keep to their sides, and a second voice that enters later has its own volume", async () => {
  engine.setMetronomeSoundBank(null, centre, centre);
  engine.setTwoVoiceInstrument1SoundBank(clave!, right);
  engine.setTwoVoiceInstrument2SoundBank(chiptune!, left);
  engine.setUserVolumeModifiers(1, 1, 1, 0.5);
  const bars = ["1/1", "1/1R", "1/2 1/2", "1/4R 1/2D"].map((rhythm) => barOf(rhythm));
  let session!: RhythmAudioSession;
  const first = await play((newSession) => {
    session = newSession;
    engine.addTwoStaffSystemBars(session, bars.slice(0, 2));
  }, 3);
  engine.addTwoStaffSystemBars(session, bars.slice(2));
  const second = await recordAudio(engine, 5);
  expect([beatsOf(first.right), beatsOf(second.right)]).toEqual([[0], [1, 3]]);
  expect([beatsOf(first.left), beatsOf(second.left)]).toEqual([[], [2]]);
  expect(findOnsets(second.right)[0]!.rise).toBeCloseTo(clave!.getTwoVoiceVolumeModifier(), 3);
  expect(findOnsets(second.left)[0]!.rise).toBeCloseTo(chiptune!.getTwoVoiceVolumeModifier() / 2, 3);
});

test("two voices come to rest on a last note, except for one that is tied into it", async () => {
  engine.setMetronomeSoundBank(null, centre, centre);
  engine.setTwoVoiceInstrument1SoundBank(clave!, right);
  engine.setTwoVoiceInstrument2SoundBank(chiptune!, left);
  const [first, second] = [barOf("1/1 TIE"), barOf("1/1")];
  const recording = await play((session) => {
    engine.addTwoStaffSystemBar(session, first, second);
    engine.addTwoStaffSystemFalloutNote(session, first, second);
  }, 5);
  expect([beatsOf(recording.right), beatsOf(recording.left)]).toEqual([[0], [0, 4]]);
});

test("a question that is played again sounds the same", async () => {
  const used: string[][] = [[], []];
  const bar = barOf("1/8 1/8 1/8 1/8 1/8 1/8 1/8 1/8");
  for (const IDs of used) {
    const session = engine.getNewAudioSession();
    session.setAudioSourceIDsToUse(RhythmTrack.Instrument, used[0]!.slice());
    engine.addBar(session, bar, { withoutMetronome: true });
    session.getUsedAudioSourceIDs(RhythmTrack.Instrument, IDs);
  }
  expect(used[0]).toHaveLength(8);
  expect(used[1]).toEqual(used[0]);
});

test("another instrument can be chosen while one plays, and takes nothing from those who share the old one", async () => {
  const bar = barOf("1/1");
  const write = (session: RhythmAudioSession) => engine.addBar(session, bar, { withoutMetronome: true });
  await play(write, 1);
  engine.stopAllAudioSessions();
  engine.setInstrumentSoundBank(clave!, right);
  const ready = vi.fn();
  engine.executeWhenReady(ready);
  expect(ready).not.toHaveBeenCalled();
  const { right: fading } = await recordAudio(engine, 0.1);
  expect(fading[0.025 * rate]).toBeCloseTo(piano!.getVolumeModifier() / 2, 3);
  const { right: notes } = await play(write, 1);
  expect(ready).toHaveBeenCalledOnce();
  expect(findOnsets(notes)).toEqual([{ frame: 0, rise: expect.closeTo(clave!.getVolumeModifier(), 3) }]);
  expect(notes[rate / 2]).toBe(0);
  // The first of two voices still plays the piano.
  expect(engine.getAudioSource("instrument/piano/0")).toBeDefined();
  engine.setTwoVoiceInstrument1SoundBank(clave!, right);
  expect(engine.getAudioSource("instrument/piano/0")).toBeUndefined();
  expect(onError).not.toHaveBeenCalled();
});

test("a session lasts through its fallout note, however short the sound, so that more bars can follow", async () => {
  const bar = barOf("1/1");
  await play((session) => engine.addBar(session, bar, { falloutNote: true, metronomeOnly: true }), 4.9);
  expect(engine.areAllAudioSessionsEnded()).toBe(false);
  await recordAudio(engine, 0.2);
  expect(engine.areAllAudioSessionsEnded()).toBe(true);
});
