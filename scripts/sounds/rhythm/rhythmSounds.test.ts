/*
 * Checks by measurement what a listener would notice in the finished rhythm sounds. The sounds are
 * looked up by path, made on demand and reduced to their first channel, which is then judged by
 * power, pitch and steps between samples. Loudness is compared with one clave stroke, further
 * takes of a drum with its first take, and a release with the note it has to continue. The release
 * test repeats the app's crossfade, so it depends on the same volume function as playback.
 */
import { expect, test } from "vitest";
import { InstrumentSoundBank } from "../../../src/audio/banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "../../../src/audio/banks/MetronomeSoundBank";
import type { RhythmSoundBank } from "../../../src/audio/banks/RhythmSoundBank";
import { getReleaseAudioSourceVolumeModifier } from "../../../src/audio/rhythm/RhythmVoice";
import { cutBass } from "../balance";
import { measureLoudness } from "../measureLoudness";
import { soundRate } from "../soundRate";
import { findWave, taper } from "../waves";
import { listRhythmSounds } from "./rhythmSounds";

const sounds = listRhythmSounds();

async function record(path: string) {
  const sound = sounds.find((each) => each.path === `rhythm/${path}.wav`)!;
  const [samples] = await sound.record();
  // The bank's playback volume is included, so banks are compared as they are heard and not as
  // they are stored.
  return { samples: samples!, loudness: 20 * Math.log10(sound.volume * measureLoudness([samples!])) };
}

/** All strokes of a drum, and the first notes of a melody. */
const recordTakes = (bank: RhythmSoundBank) =>
  Promise.all(
    Array.from({ length: Math.min(4, bank.getNumberOfAudioSources()) }, (_, take) =>
      record(`${bank.kind}/${bank.getCodeName()}/48000/${take}`),
    ),
  );

const measurePower = (samples: Float32Array) => samples.reduce((sum, sample) => sum + sample ** 2, 0) / samples.length;
const toDecibels = (power: number) => 10 * Math.log10(power);

/** How many milliseconds after its beginning a sound is nearly as strong as it will ever be. */
function findAttack(samples: Float32Array): number {
  // The windows are 2 ms long and begin 1 ms apart, so they overlap. Past the end of a short sound
  // a window is empty and 0 / 0 gives NaN, which would spoil the maximum; it counts as silence
  // instead.
  const powers = Array.from({ length: 100 }, (_, millisecond) => {
    const start = (millisecond * soundRate) / 1000;
    return measurePower(samples.subarray(start, start + 0.002 * soundRate)) || 0;
  });
  const strongest = Math.max(...powers);
  // An eighth of the power is about 9 dB below the strongest window.
  return powers.findIndex((power) => power > strongest / 8);
}

const instruments = InstrumentSoundBank.getSoundBankList();

test.each([
  ...instruments.map((bank) => ({ code: bank.getCodeName(), bank, accents: [] })),
  // The strong click stands out, and the weak one steps back.
  ...MetronomeSoundBank.getSoundBankList().map((bank) => ({ code: bank.getCodeName(), bank, accents: [3, -1] })),
])("$code is heard at once, as loud as it should be, and ends without a click", async ({ bank, accents }) => {
  const reference = await record("instrument/clave/48000/0");
  for (const [take, { samples, loudness }] of (await recordTakes(bank)).entries()) {
    expect(findAttack(samples)).toBeLessThanOrEqual(2);
    // With an accent of 3, a strong click passes between 2.3 and 3.7 dB above the clave.
    expect(Math.abs(loudness - reference.loudness - (accents[take] ?? 0))).toBeLessThan(0.7);
    const heights = samples.map(Math.abs);
    // Reduced and not spread: a note of several seconds has more samples than a call can safely
    // take as arguments.
    const peak = heights.reduce((highest, height) => Math.max(highest, height));
    expect(peak).toBeLessThan(1);
    expect(Math.max(heights[0]!, ...heights.subarray(-20))).toBeLessThan(peak / 1000);
  }
});

const drums = InstrumentSoundBank.getPercussiveSoundBankList().filter((bank) => bank.getNumberOfAudioSources() > 1);

test.each(drums.map((bank) => ({ code: bank.getCodeName(), bank })))(
  "the takes of $code are strokes on one drum, of which none is an accent",
  async ({ bank }) => {
    const [first, ...others] = (await recordTakes(bank)).map(({ samples }) => samples);
    const measureBrightness = (samples: Float32Array) =>
      toDecibels(measurePower(cutBass(samples, 3000)) / measurePower(samples));
    const tone = findTone(first!, 100, 3000);
    for (const take of others) {
      expect(Math.abs(measureBrightness(take) - measureBrightness(first!))).toBeLessThan(2);
      // The search stays within about 51 cents of the first take's tone, so a stronger overtone
      // elsewhere cannot be mistaken for it.
      const sameTone = findTone(take, tone / 1.03, tone * 1.03);
      expect(Math.abs(1200 * Math.log2(sameTone / tone))).toBeLessThan(10);
      const difference = first!.map((sample, i) => sample - (take[i] ?? 0));
      // Identical takes would differ by nothing, which is minus infinity in decibels, and fail.
      expect(toDecibels(measurePower(difference) / measurePower(first!))).toBeGreaterThan(-30);
    }
  },
);

/** The frequency of the strongest tone between two others. */
function findTone(samples: Float32Array, lowest: number, highest: number): number {
  const stroke = taper(samples.subarray(0, 0.05 * soundRate));
  // Equal steps in pitch, not in hertz: 100 to 3000 Hz takes about 1960 of them.
  const threeCents = 2 ** (3 / 1200);
  let found = lowest;
  let strongest = 0;
  for (let hertz = lowest; hertz < highest; hertz *= threeCents) {
    const { strength } = findWave(stroke, hertz);
    if (strength > strongest) [found, strongest] = [hertz, strength];
  }
  return found;
}

test.each(["piano", "guitar"])("a held %s dies away evenly, and is damped without a jump", async (code) => {
  const { samples: note } = await record(`instrument/${code}/48000/2`);
  const { samples: release } = await record(`instrument/${code}/48000/release/2`);
  const span = 0.03 * soundRate;
  const fadeOut = 0.016 * soundRate;
  const findSteepest = (samples: Float32Array) =>
    samples.slice(1).reduce((most, sample, i) => Math.max(most, Math.abs(sample - samples[i]!)), 0);
  const struck = measurePower(note.subarray(0, span));
  for (const seconds of [0.25, 1, 4]) {
    const end = seconds * soundRate;
    const held = note.subarray(end - span, end);
    const volume = getReleaseAudioSourceVolumeModifier(seconds * 1_000_000_000);
    // The volume is a factor of amplitude, so it is squared to compare with power.
    expect(Math.abs(toDecibels(measurePower(held) / struck / volume ** 2))).toBeLessThan(3);
    // As the app joins them.
    const joined = note.slice(end - span, end + span);
    // The note fades to nothing within 16 ms, and the maximum keeps its factor from turning
    // negative for the remaining 14.
    for (let i = 0; i < span; i++)
      joined[span + i] = joined[span + i]! * Math.max(0, 1 - i / fadeOut) + volume * release[i]!;
    const lost = toDecibels(measurePower(held) / measurePower(joined.subarray(span)));
    expect(lost).toBeGreaterThan(0);
    expect(lost).toBeLessThan(7);
    expect(findSteepest(joined)).toBeLessThan(2 * findSteepest(held));
  }
});
