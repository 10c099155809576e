/** Those at which the apps play. */
export const sampleRates: readonly number[] = [44100, 48000];
