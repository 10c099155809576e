import { soundRate } from "./soundRate";

/** The part of the way to each new sample that a value goes when it follows only sound below a frequency. */
export const getSmoothing = (hertz: number): number => 1 - Math.exp((-2 * Math.PI * hertz) / soundRate);
