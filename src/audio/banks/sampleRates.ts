/** Those for which there are sound files. An engine plays them as they are. */
export const sampleRates: readonly number[] = [44100, 48000];
