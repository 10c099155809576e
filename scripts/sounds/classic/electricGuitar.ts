import { getPitch } from "../getPitch";
import type { Instrument } from "./Instrument";
import { placeInRange } from "./placeInRange";
import { pluckString } from "./pluckString";

/** A steel string over a magnetic pickup, through the amplifier's loudspeaker. */
export const electricGuitar: Instrument = {
  pluck(key, seconds) {
    const place = placeInRange(key);
    // The higher the note, the nearer its fret is to the plectrum and the pickup.
    const nearness = 2 ** (0.9 * place);
    const pickupAt = Math.min(0.47, 0.19 * nearness);
    return pluckString(
      { key, seconds, channels: 1 },
      {
        pluckedAt: Math.min(0.45, 0.14 * nearness),
        stiffness: 4e-5 * 2 ** (2 * place),
        strength: (partial, hertz) => (2.5 * pickUp(partial, pickupAt) * loudspeaker(hertz)) / partial ** 0.9,
        // High partials fade first, and all partials of a high note sooner.
        fading: (hertz) => 3 + 0.009 * getPitch(key) + 0.0085 * hertz,
        knock: 0.0015 / (1 + place),
      },
    );
  },
};

/** A pickup does not hear a partial that rests just above it. */
const pickUp = (partial: number, pickupAt: number) => Math.hypot(Math.sin(Math.PI * partial * pickupAt), 0.14);

/** It boosts the range around 2,600 Hz, and gives little below 90 and above 4,600. */
function loudspeaker(hertz: number): number {
  const presence = 1 + 1.2 / (1 + (Math.log2(hertz / 2600) / 0.7) ** 2);
  return presence / (1 + (hertz / 4600) ** 6) / (1 + (90 / hertz) ** 2);
}
