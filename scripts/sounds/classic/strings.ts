import { centre } from "../balance";
import { startAtAttack } from "../startAtAttack";
import { playNote } from "../synthesizer";
import type { Instrument } from "./Instrument";
import { narrow } from "./stereo";

/** The number of the instrument in General MIDI. */
const slowStrings = 49;
const pizzicatoStrings = 45;

/** How much of the difference between the two sides remains: a single loudspeaker cancels it. */
const stereoWidth = 0.6;

/** The longest file lasts 5.4 s, and for some of them a recording is read nearly twice as fast. */
const heldSeconds = 10.5;

/** A section that bows, and holds its note as long as the file lasts. */
export const strings: Instrument = {
  recordedKeys: [31, 37, 40, 43, 47, 49, 52, 58, 61, 64, 67, 70, 73, 76, 79, 83, 95],
  isSection: true,
  async load(key) {
    const played = await playNote({ program: slowStrings, key, seconds: heldSeconds });
    // A bow begins softly: cut as late as a struck note, it would begin with a knock.
    return narrow(startAtAttack(played, { height: 1 / 50, secondsBefore: 0.01 }), stereoWidth);
  },
};

/** The same section with its fingers. */
export const pluckedStrings: Instrument = {
  recordedKeys: [36, 39, 45, 48, 52, 56, 59, 63, 66, 70, 74, 78, 83, 88],
  isSection: true,
  async load(key) {
    return centre(startAtAttack(await playNote({ program: pizzicatoStrings, key, seconds: 3 })));
  },
  voicing: { brightness: [1.6, 0.7, 0.2], mostDecibels: 14 },
  slowing: { remainingLoss: 0.5, most: 24 },
  hissFromHertz: 2500,
};
