import { getPitch } from "../getPitch";
import { soundRate } from "../soundRate";
import type { Instrument } from "./Instrument";
import { placeInRange } from "./placeInRange";
import { pluckString } from "./pluckString";

/** They are nearly in tune: a few cents more, and high strings would cancel each other while they still sound. */
const players = [
  { secondsLate: 0, cents: -0.3, pluckedAt: 0.22 },
  { secondsLate: 0.004, cents: 1, pluckedAt: 0.17 },
  { secondsLate: 0.009, cents: 0.3, pluckedAt: 0.26 },
  { secondsLate: 0.015, cents: -1, pluckedAt: 0.19 },
];

const dullFromHertz = 4500;

/**
 * A section of strings, plucked with the finger. The players of a recorded one are up to a tenth of a second apart:
 * that sounds like two strokes, and the notes of an interval do not begin together.
 */
export const pluckedStrings: Instrument = {
  pluck(key, seconds) {
    const sides = [0, 1].map(() => new Float32Array(Math.round(seconds * soundRate)));
    const period = soundRate / getPitch(key);
    for (const { secondsLate, cents, pluckedAt } of players) {
      const plucked = pluckString(
        { key: key + cents / 100, seconds, channels: sides.length },
        {
          pluckedAt,
          stiffness: 2e-5,
          strength: (partial, hertz) => partial ** -1.35 / (1 + (hertz / dullFromHertz) ** 3),
          // High partials fade first, and all partials of a high note sooner.
          fading: (hertz) => 22 + 27 * placeInRange(key) + 0.01 * hertz,
          knock: 0.007,
        },
      );
      // Late by whole periods: else the players would cancel each other's lowest partial, in some keys and not in others.
      const start = Math.round(period * Math.round((secondsLate * soundRate) / period));
      for (const [side, samples] of plucked.entries())
        for (let i = start; i < samples.length; i++) sides[side]![i]! += samples[i - start]!;
    }
    return sides;
  },
};
