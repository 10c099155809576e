import { Note } from "../../../music/pitch/Note";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { questionRoots } from "./questionRoots";

/** A note that a question can be built on, in any octave of a range. */
export function getRandomNote(octave1: number, octave2: number, randomInt: RandomInt): Note {
  const [letter, alteration] = questionRoots[randomInt(questionRoots.length)]!;
  return new Note(letter, alteration, octave1 + randomInt(octave2 - octave1 + 1));
}
