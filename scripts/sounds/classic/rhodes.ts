import { getPitch } from "../getPitch";
import { soundRate } from "../soundRate";
import { startAtAttack } from "../startAtAttack";
import { playNote } from "../synthesizer";
import { continueNote } from "./continueNote";
import type { Instrument } from "./Instrument";

/** The number of the instrument in General MIDI. */
const electricPiano = 4;

/** How many seconds of each key were recorded. Then the soundfont would repeat its last waves for ever. */
const recordedSeconds = new Map([
  [36, 4.6],
  [40, 3.7],
  [48, 3.2],
  [55, 2],
  [60, 1.4],
  [67, 1.75],
  [72, 1.7],
  [79, 1.3],
  [84, 2],
  [91, 0.85],
  [96, 0.85],
]);
/** The last moments before the repetition may already lean towards it. */
const spareSeconds = 0.05;

export const rhodes: Instrument = {
  recordedKeys: [...recordedSeconds.keys()],
  async load(key) {
    const recorded = recordedSeconds.get(key)!;
    const [left] = await playNote({ program: electricPiano, key, seconds: recorded + 2 * spareSeconds });
    const [recording] = startAtAttack([left]);
    const beforeRepetition = recording!.subarray(0, (recorded - spareSeconds) * soundRate);
    // A short recording has little to measure behind its stroke.
    return [continueNote(beforeRepetition, getPitch(key), recorded > 1.5 ? 0.8 : 0.2)];
  },
};
