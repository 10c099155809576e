/** The sample rates for which there are sound files. An engine plays these as they are. */
export const sampleRates: readonly number[] = [44100, 48000];
