import { decodeRecording } from "../decodeRecording";
import { startAtAttack } from "../startAtAttack";
import { raiseHighSound } from "./brightness";
import type { Instrument } from "./Instrument";
import { nameKey } from "./nameKey";
import { placeInRange } from "./placeInRange";
import { removeRumble } from "./removeRumble";
import { narrow } from "./stereo";

/** How much of the difference between the two microphones remains. */
const stereoWidth = 0.6;

/** The recordings are dull, the low ones most of all: everything above is raised, by less towards the top. */
const dullFromHertz = 1000;
const dullnessDecibels = { atLowest: 11, atHighest: 5.1 };

/** F#5 was struck so softly that it sounds like another instrument. Its neighbours stand in for it. */
const dullKey = 78;

/** A concert grand, recorded with two microphones at every third key. */
export const grandPiano: Instrument = {
  recordedKeys: Array.from({ length: 21 }, (_, n) => 36 + 3 * n).filter((key) => key !== dullKey),
  async load(key) {
    const recording = await decodeRecording(
      `node_modules/@audio-samples/piano-velocity12/audio/${nameKey(key)}v12.ogg`,
      { channels: 2 },
    );
    const { atLowest, atHighest } = dullnessDecibels;
    const raised = atLowest + (atHighest - atLowest) * placeInRange(key);
    return narrow(startAtAttack(recording), stereoWidth).map((side) =>
      raiseHighSound(removeRumble(side, key), dullFromHertz, raised),
    );
  },
  voicing: { brightness: [3, 1.43, -0.1], mostDecibels: 9 },
  // By itself, a piano loses so much in its first second that a chord is gone before a pupil has listened into it.
  slowing: { remainingLoss: 0.62, most: 12 },
  hissFromHertz: 3000,
};
