/**
 * Samples a second: everything here is recorded, computed and written at this one rate. A page whose sound device has
 * another gets the files converted by the program that serves them.
 */
export const soundRate = 48000;
