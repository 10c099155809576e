/** The frequency of a key, which is numbered as in MIDI: 60 is C4. */
export const getPitch = (key: number) => 440 * 2 ** ((key - 69) / 12);
