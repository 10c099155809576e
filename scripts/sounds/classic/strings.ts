import { startAtAttack } from "../startAtAttack";
import { playNote } from "../synthesizer";
import type { Instrument } from "./Instrument";
import { narrow } from "./stereo";

/** The number of the instrument in General MIDI. */
const slowStrings = 49;

/** How much of the difference between the two sides remains: a single loudspeaker cancels it. */
const stereoWidth = 0.6;

/** The longest file lasts 5.4 s, and for some of them a recording is read nearly twice as fast. */
const heldSeconds = 10.5;

/** A section that bows, and holds its note as long as the file lasts. */
export const strings: Instrument = {
  recordedKeys: [31, 37, 40, 43, 47, 49, 52, 58, 61, 64, 67, 70, 73, 76, 79, 83, 95],
  isBowed: true,
  async load(key) {
    const played = await playNote({ program: slowStrings, key, seconds: heldSeconds });
    // The players take up to half a second to begin. In a melody, the next note would already follow.
    return narrow(startAtAttack(played, { height: 1 / 2, secondsBefore: 0 }), stereoWidth);
  },
};
