import { decodeRecording } from "../decodeRecording";
import { getPitch } from "../getPitch";
import { soundRate } from "../soundRate";
import { startAtAttack } from "../startAtAttack";
import { continueNote } from "./continueNote";
import { removeRumble } from "./removeRumble";

/** Later on, the player can be heard to move. */
const longestSeconds = 6;
/** The last moments of such a recording are faded out. */
const fadedFrames = 0.1 * soundRate;

/** A note of one microphone whose recording ends while it still sounds. Here it dies away to its end. */
export async function loadCutNote(path: string, key: number): Promise<Float32Array[]> {
  const [recording] = startAtAttack(await decodeRecording(path, { channels: 1, longestSeconds }));
  const beforeFade = removeRumble(recording!, key).subarray(0, -fadedFrames);
  return [continueNote(beforeFade, getPitch(key))];
}
