import { getPitch } from "../getPitch";
import { scatter } from "../scatter";
import { soundRate } from "../soundRate";
import { addWave, type Wave } from "../waves";

/** A string as it is at one key, and the way in which it is plucked. */
export interface PluckedString {
  /** Where it is plucked, as a part of its length. */
  pluckedAt: number;
  /** Makes the upper partials sharp. */
  stiffness: number;
  /** How strong a partial is at first, beside what the place of plucking makes of it. */
  strength(partial: number, hertz: number, side: number): number;
  /** How many decibels a partial loses each second. */
  fading(hertz: number): number;
  /** How loud the knock is that comes with the pluck. */
  knock: number;
}

interface PluckedNote {
  /** Numbered as in MIDI. */
  key: number;
  seconds: number;
  channels: number;
}

const highestHertz = 19000;
/** Leaves room for the partials to add up. */
const wholeStrength = 0.12;
/** Even where a partial has its point of rest, a pluck stirs it a little: neither finger nor quill is a point. */
const leastPluck = 0.1;

/**
 * The string swings in two directions, which its ends hold differently: the stronger swing fades sooner than the weaker
 * one, and the two beat slowly.
 */
const firstSwing = { strength: 0.78, fading: 1.15 };
const secondSwing = { strength: 0.25, fading: 0.6 };
/** How far the phase of a partial differs between the two sides at most, and how often in the range of all partials. */
const sideTurn = 0.9;
const sideTurnHertz = 170;

const knockTones = 70;
const lowestKnockHertz = 90;
const knockSpacing = 1.075;
/** Up to here the body answers best. */
const bodyHertz = 700;
const bodyAnswer = 1.6;

/** A string needs a moment to leave the plectrum. */
const riseFrames = 0.0008 * soundRate;

/** Computes a note of a plucked string from its partials, each of which fades at its own pace. */
export function pluckString({ key, seconds, channels }: PluckedNote, string: PluckedString): Float32Array[] {
  return Array.from({ length: channels }, (_, side) => {
    const samples = new Float32Array(Math.round(seconds * soundRate));
    for (const wave of [...listPartials(key, side, string), ...listKnock(key, side, string)]) addWave(samples, wave);
    for (let i = 0; i < riseFrames; i++) samples[i]! *= Math.sin((Math.PI * i) / (2 * riseFrames)) ** 2;
    return samples;
  });
}

function listPartials(key: number, side: number, string: PluckedString): Wave[] {
  const hertzOf = (partial: number) =>
    partial * getPitch(key) * Math.sqrt((1 + string.stiffness * partial ** 2) / (1 + string.stiffness));
  const waves: Wave[] = [];
  for (let partial = 1; hertzOf(partial) <= highestHertz; partial++) {
    const hertz = hertzOf(partial);
    const pluck = Math.hypot(Math.sin(Math.PI * partial * string.pluckedAt), leastPluck);
    const strength = wholeStrength * pluck * string.strength(partial, hertz, side);
    const fading = string.fading(hertz);
    const phase = 2 * Math.PI * scatter(partial, 1) + sideTurn * (side - 0.5) * Math.sin(hertz / sideTurnHertz);
    const beatHertz = (partial < 5 ? 0.05 : 0.15) + 0.1 * scatter(partial, key);
    waves.push(
      { hertz, strength: firstSwing.strength * strength, phase, fading: firstSwing.fading * fading },
      {
        hertz: hertz + beatHertz,
        strength: secondSwing.strength * strength,
        phase: phase + 0.6 * scatter(key, partial),
        fading: secondSwing.fading * fading,
      },
    );
  }
  return waves;
}

/** The short noise of the body, which every pluck shakes: many tones that are gone at once. */
function listKnock(key: number, side: number, string: PluckedString): Wave[] {
  return Array.from({ length: knockTones }, (_, tone) => {
    const hertz = lowestKnockHertz * knockSpacing ** (tone + 0.5 * scatter(tone, 3));
    return {
      hertz,
      strength: string.knock * (hertz < bodyHertz ? bodyAnswer : 1) * (0.5 + scatter(tone, 5 + side)),
      phase: 2 * Math.PI * scatter(tone, 7 + key + side),
      fading: 217 + 0.48 * hertz,
    };
  });
}
