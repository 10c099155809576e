import { scatter } from "../scatter";
import { getSmoothing } from "../getSmoothing";
import { soundRate } from "../soundRate";
import type { Wave } from "../waves";

/** A drum that is played by hand. */
export interface Skin {
  /** Its lowest tone. */
  hertz: number;
  /** How long that tone takes to lose 60 dB. */
  ringSeconds: number;
  /** How much louder than a conga's the overtones are. */
  overtoneDecibels: number;
  /** How much louder than a conga's the slap of the hand is. */
  slapDecibels: number;
  /** By how much the stroke raises the pitch at first, because it stretches the skin. */
  stretchCents: number;
}

/** The tones of a round skin as multiples of the lowest, and how loud a recorded conga has them. */
const skinTones = [
  { multiple: 1, decibels: 0 },
  { multiple: 1.594, decibels: -9 },
  { multiple: 2.136, decibels: -14 },
  { multiple: 2.296, decibels: -18 },
  { multiple: 2.653, decibels: -12 },
  { multiple: 2.918, decibels: -20 },
  { multiple: 3.156, decibels: -24 },
  { multiple: 3.501, decibels: -22 },
  { multiple: 3.652, decibels: -26 },
  { multiple: 4.154, decibels: -24 },
  { multiple: 4.832, decibels: -28 },
  { multiple: 5.412, decibels: -30 },
];
/** No skin is equally tight in all directions: each overtone is two, close enough to beat. */
const twinMultiple = 1.012;
const twinDecibels = -8;
/** How much two drums differ in each tone, and two takes of one drum, whose strokes land a finger's breadth apart. */
const drumsDifferDecibels = 3;
const takesDifferDecibels = 1.5;
const takesDifferCents = 3;

const stretchedSeconds = 0.02;

/** The hand itself is heard as a noise that is gone at once, but for a soft rustle. */
const slap = { decibels: -8, fading: 1800 };
const rustle = { decibels: -30, fading: 280 };
/** Above it, a hand gives less and less. */
const handHertz = 4000;

/** Computes a stroke of the hand on a drum. */
export function strikeSkin(skin: Skin, take: number): Float32Array {
  const samples = new Float32Array(Math.round(skin.ringSeconds * soundRate));
  const pitch = skin.hertz * 2 ** ((takesDifferCents * swing(0, take)) / 1200);
  for (const [tone, { multiple, decibels }] of skinTones.entries()) {
    const wave = {
      hertz: pitch * multiple,
      strength: 1,
      // Neighbouring tones begin in opposite directions: if all began together, they would add up to a click.
      phase: Math.PI * tone,
      fading: (60 / skin.ringSeconds) * multiple,
    };
    if (tone > 0) {
      const differs = drumsDifferDecibels * swing(tone, skin.hertz) + takesDifferDecibels * swing(tone, take);
      wave.strength = toFactor(decibels + skin.overtoneDecibels + differs);
      const twin = { ...wave, hertz: twinMultiple * wave.hertz, strength: toFactor(twinDecibels) * wave.strength };
      addStretchedWave(samples, twin, skin.stretchCents);
    }
    addStretchedWave(samples, wave, skin.stretchCents);
  }
  addHand(samples, skin.slapDecibels, take);
  return samples;
}

function addHand(samples: Float32Array, decibels: number, take: number): void {
  const smoothing = getSmoothing(handHertz);
  let noise = 0;
  for (let i = 0; i < samples.length; i++) {
    noise += (swing(i, take) - noise) * smoothing;
    const heights = [slap, rustle].map((part) => toFactor(part.decibels + decibels - (part.fading * i) / soundRate));
    samples[i]! += noise * (heights[0]! + heights[1]!);
  }
}

/** Between -1 and 1. */
const swing = (a: number, b: number) => 2 * scatter(a, b) - 1;

const toFactor = (decibels: number) => 10 ** (decibels / 20);

/** Adds a tone that begins sharp and soon comes down to its pitch. */
function addStretchedWave(samples: Float32Array, { hertz, strength, phase, fading }: Wave, cents: number): void {
  const stretch = 2 ** (cents / 1200) - 1;
  const shrinking = toFactor(-fading / soundRate);
  let height = strength;
  for (let i = 0; i < samples.length && height > 1e-5; i++) {
    const seconds = i / soundRate;
    const ahead = stretch * stretchedSeconds * (1 - Math.exp(-seconds / stretchedSeconds));
    samples[i]! += height * Math.sin(2 * Math.PI * hertz * (seconds + ahead) + phase);
    height *= shrinking;
  }
}
