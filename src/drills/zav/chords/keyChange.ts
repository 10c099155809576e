import { Chord } from "../../../music/pitch/Chord";
import { Key } from "../../../music/pitch/Key";
import { KeyMode } from "../../../music/pitch/KeyMode";
import { Note } from "../../../music/pitch/Note";
import type { Interlude } from "../ZAVDrillRules";

/** The steps that lead into a new key. The first key of a drill begins with its cadence. */
export enum KeyChangeStep {
  Announcement,
  Name,
  // A chord of the cadence each
  Tonic,
  Dominant,
  TonicAgain,
  Ready,
}

const { Announcement, Name, Tonic, Dominant, TonicAgain, Ready } = KeyChangeStep;

const durationsMs: Readonly<Record<KeyChangeStep, number>> = {
  [Announcement]: 1500,
  [Name]: 1500,
  [Tonic]: 1500,
  [Dominant]: 1500,
  [TonicAgain]: 2000,
  [Ready]: 2000,
};

/** By the index of their degrees. In minor too the dominant is a major chord. */
const cadences: Readonly<Record<KeyMode, readonly number[]>> = {
  [KeyMode.Major]: [0, 4, 0],
  [KeyMode.Minor]: [0, 5, 0],
};

/** The degrees of the cadence that have been heard when a step has begun. */
export function getHeardCadence(step: KeyChangeStep, mode: KeyMode): readonly number[] {
  return cadences[mode].slice(0, Math.max(0, step - Tonic + 1));
}

export function playStep(step: KeyChangeStep, mode: KeyMode, tonic: Note): Interlude {
  const degree = cadences[mode][step - Tonic];
  return {
    durationMs: durationsMs[step],
    phrase: degree === undefined ? undefined : { notes: buildTriad(new Key(mode), degree, tonic), speed: 0 },
    isNewToTheEar: step === Tonic,
  };
}

function buildTriad(key: Key, degree: number, tonic: Note): Note[] {
  return key.getChord(degree, false, new Chord()).getNotes(key.getRootNote(degree, tonic, new Note()), []);
}
