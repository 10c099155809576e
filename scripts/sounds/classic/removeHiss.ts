import { getSmoothing } from "../getSmoothing";
import { soundRate } from "../soundRate";

/** The filter begins this far above the frequency at which it ends. */
const openingHertz = 20000;
const closingSeconds = 0.9;
/** The filter moves once in so many samples. */
const stillFrames = 256;

/** Takes the hiss out of a dying note. Its high partials are gone first, so less and less has to be let through. */
export function removeHiss(sides: readonly Float32Array[], finallyHertz: number): Float32Array[] {
  return sides.map((samples) => {
    const result = new Float32Array(samples.length);
    let smoothing = 1;
    let once = 0;
    let twice = 0;
    for (let i = 0; i < samples.length; i++) {
      if (i % stillFrames === 0) {
        const hertz = finallyHertz + openingHertz * Math.exp(-i / soundRate / closingSeconds);
        smoothing = getSmoothing(hertz);
      }
      once += (samples[i]! - once) * smoothing;
      twice += (once - twice) * smoothing;
      result[i] = twice;
    }
    return result;
  });
}
