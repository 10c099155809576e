import { getPitch } from "../getPitch";
import { soundRate } from "../soundRate";

/** As a part of the pitch: the lowest partial comes through whole. */
const cutoff = 0.75;
/** The resonances of the two filters that together let everything above pass evenly. */
const resonances = [0.5412, 1.3066];

/** The stroke itself is heard below the pitch too, and stays. */
const strokeSeconds = 0.15;
const fadeSeconds = 0.15;

/** Takes out what a recording holds below its note: a room that hums, or a player who moves. */
export function removeRumble(samples: Float32Array, key: number): Float32Array {
  const filter = (sound: Float32Array) =>
    resonances.reduce((filtered, resonance) => cutBelow(filtered, cutoff * getPitch(key), resonance), sound);
  // The filter shifts the lowest partials, which would then cancel those of the stroke while one fades into the other.
  // Backwards, it shifts them back.
  const clean = filter(filter(samples).toReversed()).toReversed();
  return clean.map((sample, i) => {
    const share = Math.min(1, Math.max(0, (i / soundRate - strokeSeconds) / fadeSeconds));
    return share * sample + (1 - share) * samples[i]!;
  });
}

function cutBelow(samples: Float32Array, hertz: number, resonance: number): Float32Array {
  const turn = (2 * Math.PI * hertz) / soundRate;
  const cosine = Math.cos(turn);
  const width = Math.sin(turn) / (2 * resonance);
  const result = new Float32Array(samples.length);
  // The last two samples before and after the filter.
  let [in1, in2, out1, out2] = [0, 0, 0, 0];
  for (let i = 0; i < samples.length; i++) {
    const sample = samples[i]!;
    const step = ((1 + cosine) / 2) * (sample - 2 * in1 + in2);
    const passed = (step + 2 * cosine * out1 - (1 - width) * out2) / (1 + width);
    [in1, in2, out1, out2] = [sample, in1, passed, out1];
    result[i] = passed;
  }
  return result;
}
