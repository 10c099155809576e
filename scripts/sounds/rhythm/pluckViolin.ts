import { pluckString } from "../classic/pluckString";

/** The frequencies at which the wooden body answers the string: its air, its plates and its bridge. */
const resonances = [
  { hertz: 275, decibels: 5, octaves: 0.15 },
  { hertz: 500, decibels: 6, octaves: 0.2 },
  { hertz: 1000, decibels: -4, octaves: 0.3 },
  { hertz: 2500, decibels: 6, octaves: 0.5 },
];
const lowestHertz = 230;
const dullFromHertz = 5000;

/**
 * One violin, plucked with the finger. In a section, the loudest player is up to a twentieth of a second later than the
 * first, and nobody could tap along with that.
 */
export function pluckViolin(key: number, seconds: number): Float32Array {
  const [samples] = pluckString(
    { key, seconds, channels: 1 },
    {
      pluckedAt: 0.22,
      stiffness: 2e-5,
      strength: (partial, hertz) => answerOfBody(hertz) / partial,
      // The player's finger stops the string, and takes its sound away much sooner than a fret.
      fading: (hertz) => 70 + 0.045 * hertz,
      knock: 0.004,
    },
  );
  return samples!;
}

function answerOfBody(hertz: number): number {
  const decibels = resonances.reduce(
    (sum, resonance) => sum + resonance.decibels / (1 + (Math.log2(hertz / resonance.hertz) / resonance.octaves) ** 2),
    0,
  );
  return 10 ** (decibels / 20) / (1 + (lowestHertz / hertz) ** 4) / (1 + (hertz / dullFromHertz) ** 3);
}
