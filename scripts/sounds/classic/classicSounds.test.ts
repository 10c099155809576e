import { expect, test } from "vitest";
import { classicSoundBanks, ClassicSoundBank } from "../../../src/core/ClassicSoundBank";
import { getPitch } from "../getPitch";
import { levelsPerSecond, measureLevels } from "../levels";
import { measureLoudness } from "../measureLoudness";
import { measureTuning } from "../measureTuning";
import { soundRate } from "../soundRate";
import { findWave, taper } from "../waves";
import { listClassicSounds } from "./classicSounds";

interface Note {
  sides: readonly Float32Array[];
  frames: number;
  /** As the apps play it, in decibels. */
  loudness: number;
}

const recorded = new Map<string, Promise<Note>>();

/** Keys are numbered as in MIDI. */
function record(bank: ClassicSoundBank, key: number): Promise<Note> {
  const make = async () => {
    const sound = listClassicSounds(bank)[key - 36]!;
    const sides = await sound.record();
    return { sides, frames: sound.frames!, loudness: 20 * Math.log10(sound.volume * measureLoudness(sides)) };
  };
  const name = `${bank} ${key}`;
  const note = recorded.get(name) ?? make();
  recorded.set(name, note);
  return note;
}

const c4 = 60;

/**
 * How many decibels a note has lost when it ends: a quarter of a second later, next to nothing is left. No string that
 * is left alone falls silent so fast.
 */
function measureLossAtEnd(sides: readonly Float32Array[]): number {
  const levels = measureLevels(sides);
  const soonSilent = levels.filter((level, i) => !(levels[i + levelsPerSecond / 4]! > level - 60));
  return Math.max(...levels) - Math.max(...soonSilent);
}

/** What is softer is not heard beside the stroke. */
const heardDecibels = 35;

/** By how many decibels a note swells again after it has been at its loudest. */
function measureSwell(sides: readonly Float32Array[]): number {
  const levels = measureLevels(sides);
  const loudest = Math.max(...levels);
  let softest = loudest;
  let swell = 0;
  for (const level of levels.slice(levels.indexOf(loudest))) {
    softest = Math.min(softest, Math.max(level, loudest - heardDecibels));
    swell = Math.max(swell, level - softest);
  }
  return swell;
}

const measurePartials = (samples: Float32Array, key: number, partials: readonly number[]) => {
  const held = taper(samples.subarray(0.1 * soundRate, 0.4 * soundRate));
  return partials.map((partial) => 20 * Math.log10(findWave(held, partial * getPitch(key)).strength));
};

const strokeSeconds = 0.15;
const inaudibleBend = 3e-5;

/**
 * How much sharper the sharpest bend of the wave is than those around it. It is about five where a sound goes on, and
 * twenty where one breaks off.
 */
function measureSharpestBend(samples: Float32Array): number {
  const framesAround = soundRate / 100;
  let sharpest = 0;
  for (let start = strokeSeconds * soundRate; start + framesAround < samples.length; start += framesAround) {
    let highest = 0;
    let sum = inaudibleBend * framesAround;
    for (let i = start; i < start + framesAround; i++) {
      const bend = Math.abs(samples[i]! - 3 * samples[i - 1]! + 3 * samples[i - 2]! - samples[i - 3]!);
      highest = Math.max(highest, bend);
      sum += bend;
    }
    sharpest = Math.max(sharpest, (highest * framesAround) / sum);
  }
  return sharpest;
}

/** Two notes each, close together and made of different recordings where there are any. */
test.each([
  { name: "low grand piano", bank: ClassicSoundBank.Piano, keys: [40, 41] },
  { name: "high grand piano", bank: ClassicSoundBank.Piano, keys: [78, 79] },
  { name: "guitar", bank: ClassicSoundBank.Guitar, keys: [60, 61] },
  { name: "vintage piano", bank: ClassicSoundBank.PianoVintage, keys: [46, 47] },
  { name: "Rhodes", bank: ClassicSoundBank.Rhodes, keys: [57, 58] },
  { name: "harpsichord", bank: ClassicSoundBank.Harpsichord, keys: [60, 61] },
  { name: "low harp", bank: ClassicSoundBank.Harp, keys: [43, 49] },
  { name: "harp", bank: ClassicSoundBank.Harp, keys: [70, 71] },
  { name: "strings", bank: ClassicSoundBank.Strings, keys: [89, 90] },
  { name: "pizzicato", bank: ClassicSoundBank.StringsPizzicato, keys: [59, 60] },
  { name: "high pizzicato", bank: ClassicSoundBank.StringsPizzicato, keys: [94, 95] },
])("the $name is in tune and even, and dies away by itself", async ({ bank, keys }) => {
  const reference = await record(ClassicSoundBank.Piano, c4);
  const notes = await Promise.all(keys.map((key) => record(bank, key)));
  expect(Math.abs(notes[0]!.loudness - notes[1]!.loudness)).toBeLessThan(0.5);
  for (const [i, { sides, frames, loudness }] of notes.entries()) {
    expect(Math.abs(loudness - reference.loudness)).toBeLessThan(1.5);
    expect(Math.abs(measureTuning(sides, keys[i]!))).toBeLessThan(5);
    for (const samples of sides) {
      const heights = samples.map(Math.abs);
      const peak = heights.reduce((highest, height) => Math.max(highest, height));
      expect(samples.length).toBe(frames);
      expect(peak).toBeLessThan(1);
      // No click at either end or on the way, and nobody has to wait for the note.
      expect(Math.max(...heights.subarray(0, 3), ...heights.subarray(-100))).toBeLessThan(peak / 100);
      expect(measureSharpestBend(samples)).toBeLessThan(10);
      expect(heights.findIndex((height) => height > peak / 2) / soundRate).toBeLessThan(0.035);
    }
    expect(measureSwell(sides)).toBeLessThan(4);
    // Gone sooner, it would be a knock without a pitch.
    const levels = measureLevels(sides);
    expect(Math.max(...levels) - levels[levelsPerSecond / 5]!).toBeLessThan(25);
    // With too much of its third partial, a note sounds a twelfth higher.
    const [lowest, octave, twelfth] = measurePartials(sides[0]!, keys[i]!, [1, 2, 3]);
    expect(twelfth! - Math.max(lowest!, octave!)).toBeLessThan(4);
    // Strings hold their note as long as the file lasts.
    if (bank !== ClassicSoundBank.Strings) expect(measureLossAtEnd(sides)).toBeGreaterThan(30);
  }
});

test("a chord of the grand piano can be listened into", async () => {
  const losses: number[] = [];
  for (let key = c4; key < c4 + 12; key++) {
    const levels = measureLevels((await record(ClassicSoundBank.Piano, key)).sides);
    losses.push(Math.max(...levels) - levels[2 * levelsPerSecond]!);
  }
  expect(losses.reduce((sum, loss) => sum + loss) / losses.length).toBeLessThan(20);
  expect(Math.max(...losses)).toBeLessThan(22);
});

test("no two banks sound alike", async () => {
  const colours: number[][] = [];
  for (const bank of classicSoundBanks) {
    const { sides } = await record(bank, c4);
    const colour = measurePartials(sides[0]!, c4, [1, 2, 3, 4, 5, 6, 7, 8]);
    for (const other of colours) {
      const differences = colour.map((level, i) => Math.abs(level - other[i]!));
      expect(differences.reduce((sum, difference) => sum + difference) / differences.length).toBeGreaterThan(4);
    }
    colours.push(colour);
  }
});
