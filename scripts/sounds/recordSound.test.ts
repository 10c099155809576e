/*
 * Records a few catalogue sounds through recordSound and measures the samples that come out,
 * without stored references. For each file of a sound there is one recording, in the same order,
 * so an index leads back to its rate. Loudness and pitch are judged with the functions that
 * recordSound itself uses, and one test therefore checks the tuning measurement alone, on a
 * computed string.
 */
import { expect, test } from "vitest";
import { ClassicSoundBank } from "../../src/core/ClassicSoundBank";
import { getReleaseAudioSourceVolumeModifier } from "../../src/audio/rhythm/RhythmVoice";
import { listClassicSounds } from "./classicSounds";
import { measureLoudness } from "./measureLoudness";
import { measureTuning } from "./measureTuning";
import { recordSound } from "./recordSound";
import { listRhythmSounds } from "./rhythmSounds";
import type { Sound } from "./Sound";

/**
 * Compares only the path of a sound's first file, and the first match wins, so the ending has to
 * be distinctive.
 */
const find = (sounds: readonly Sound[], path: string) => sounds.find(({ files }) => files[0]!.path.endsWith(path))!;

test.each([
  { sound: "piano C4", ...find(listClassicSounds(ClassicSoundBank.Piano), "4_0.wav") },
  { sound: "plucked D3", ...find(listClassicSounds(ClassicSoundBank.StringsPizzicato), "3_2.wav") },
  { sound: "snare", ...find(listRhythmSounds(), "snare/44100/3.wav") },
  { sound: "guitar that is let go", ...find(listRhythmSounds(), "guitar/44100/release/0.wav") },
])("$sound sounds at once, whole and alike at both rates", async (sound) => {
  const recordings = await recordSound(sound);
  expect(recordings.map((sides) => sides.length)).toEqual([sound.channels, sound.channels]);
  for (const [i, [side]] of recordings.entries()) {
    // Where the catalogue sets no frame count, the actual length stands in and the length check
    // below holds by itself.
    const { rate, frames = side!.length } = sound.files[i]!;
    const peak = side!.reduce((highest, sample) => Math.max(highest, Math.abs(sample)), 0);
    expect(side!.length).toBe(frames);
    expect(peak).toBeGreaterThan(0.1);
    expect(peak).toBeLessThan(1);
    // Absolute values cannot cancel each other, so the sum is zero only if both ends are.
    expect(Math.abs(side![0]!) + Math.abs(side!.at(-1)!)).toBe(0);
    // At 44,100 samples a second, one of the first 89 has to exceed a hundredth of the peak.
    expect(side!.findIndex((sample) => Math.abs(sample) > peak / 100) / rate).toBeLessThan(0.002);
  }
  const seconds = recordings.map(([side], i) => side!.length / sound.files[i]!.rate);
  // Three digits allow a difference of less than half a millisecond between the two rates.
  expect(seconds[0]).toBeCloseTo(seconds[1]!, 3);
});

test("a string that is 12 cents sharp is found to be so", () => {
  const rate = 48000;
  const frequency = 440 * 2 ** (12 / 1200);
  const string = Float32Array.from({ length: rate }, (_, i) => {
    const turns = (frequency * i) / rate;
    return Math.sin(2 * Math.PI * turns) + 0.5 * Math.sin(4 * Math.PI * turns + 1);
  });
  expect(measureTuning([string], rate, 69)).toBeCloseTo(12, 1);
});

test("a recorded note is in tune", async () => {
  const sound = find(listClassicSounds(ClassicSoundBank.Piano), "5_4.wav");
  const recordings = await recordSound(sound);
  for (const [i, sides] of recordings.entries()) {
    const { rate } = sound.files[i]!;
    const firstSecond = sides.map((samples) => samples.subarray(0, rate));
    expect(Math.abs(measureTuning(firstSecond, rate, sound.note.key))).toBeLessThan(2);
  }
});

test("a held note can be heard as long as it lasts, and its damping is softer than itself", async () => {
  const record = async (path: string) => {
    const [recording] = await recordSound(find(listRhythmSounds(), `instrument/piano/44100/${path}`));
    return recording![0]!;
  };
  const held = await record("3.wav");
  const damped = await record("release/3.wav");
  // Takes a tenth of a second: for 0.5 this starts at frame 22,050.
  const levelAt = (samples: Float32Array, seconds: number) =>
    measureLoudness([samples.subarray(seconds * 44100, (seconds + 0.1) * 44100)], 44100);
  for (const seconds of [0.25, 0.5, 1, 2]) {
    // The modifier takes nanoseconds, so 0.25 seconds become 250,000,000. It scales the start of
    // the release to a note held that long.
    const dampedLevel = levelAt(damped, 0) * getReleaseAudioSourceVolumeModifier(seconds * 1_000_000_000);
    expect(levelAt(held, seconds) / dampedLevel).toBeGreaterThan(1);
    // A ratio of 3 is about 9.5 decibels, so the damping may not fall too far behind the note
    // either.
    expect(levelAt(held, seconds) / dampedLevel).toBeLessThan(3);
  }
});

/** As the apps play it, in decibels, for each side. */
async function measureLevels(sound: Sound): Promise<number[]> {
  const [sides] = await recordSound(sound);
  // Multiplying by the bank's volume undoes the division in recordSound, which makes levels of
  // different banks comparable.
  return sides!.map((side) => 20 * Math.log10(sound.volume * measureLoudness([side], sound.files[0]!.rate)));
}

test.each(["4_3.wav", "4_4.wav", "6_2.wav"])("the piano's %s is equally loud in both ears", async (file) => {
  const [left, right] = await measureLevels(find(listClassicSounds(ClassicSoundBank.Piano), file));
  expect(Math.abs(left! - right!)).toBeLessThan(1);
});

test.each(["classic", "digital", "drumsticks"])("the %s metronome marks the downbeat", async (code) => {
  const measure = async (path: string) => (await measureLevels(find(listRhythmSounds(), path)))[0]!;
  const strong = await measure(`metronome/${code}/44100/0.wav`);
  expect(strong - (await measure(`metronome/${code}/44100/1.wav`))).toBeGreaterThan(2);
  // The downbeat may be at most one decibel softer than a piano note, or it would be lost beside
  // the music.
  expect(strong - (await measure("instrument/piano/44100/0.wav"))).toBeGreaterThan(-1);
});
