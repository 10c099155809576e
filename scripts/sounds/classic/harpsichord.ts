import { getPitch } from "../getPitch";
import type { Instrument } from "./Instrument";
import { placeInRange } from "./placeInRange";
import { pluckString } from "./pluckString";

/** Strings of iron and brass, plucked by a quill. */
export const harpsichord: Instrument = {
  pluck(key, seconds) {
    const place = placeInRange(key);
    return pluckString(
      { key, seconds, channels: 2 },
      {
        // The jacks stand in a straight line, but high strings are short.
        pluckedAt: 0.085 + 0.13 * place ** 1.2,
        stiffness: 6e-6 * 2 ** (6.6 * place),
        strength: (partial, hertz, side) =>
          (partial ** -0.45 * 10 ** (soundboardDecibels(hertz, side) / 20)) / (1 + (hertz / 7500) ** 2.4),
        // High partials fade first, and all partials of a high note sooner.
        fading: (hertz) => 2.5 + 0.017 * getPitch(key) + 0.0055 * hertz,
        knock: 0.0035,
      },
    );
  },
};

/** How the soundboard colours each frequency, the same for every note. The two sides hear the finest ripples elsewhere. */
function soundboardDecibels(hertz: number, side: number): number {
  const octaves = Math.log2(hertz);
  const ripple = (perOctave: number, place: number) => Math.sin(2 * Math.PI * (octaves * perOctave + place));
  const tooLowToSwing = -2.5 * Math.max(0, 7 - octaves) ** 2;
  return (
    tooLowToSwing +
    1.5 * ripple(1.3, 0.2) +
    2 * ripple(3.7, 0.6) +
    1.3 * ripple(8.9, 0.1 + 0.13 * side) +
    ripple(17.3, 0.4 + 0.25 * side)
  );
}
