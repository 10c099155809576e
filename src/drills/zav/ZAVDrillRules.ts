import type { Phrase } from "./Phrase";
import type { RandomInt } from "../../core/utils/RandomInt";
import type { ZAVDrillConfig } from "./ZAVDrillConfig";
import type { ZAVDrillState } from "./ZAVDrillState";

/** The part of a run that belongs to its drill type alone. None of it knows the clock, the sound or the screen. */
export interface ZAVDrillRules<Config extends ZAVDrillConfig, State extends ZAVDrillState> {
  createState(this: void, config: Config): State;

  /** Draws the next question into the state. Answers false when the configuration asks for what cannot be. */
  drawQuestion(this: void, state: State, config: Config, randomInt: RandomInt): boolean;

  /** How the question sounds, in the types that are heard. */
  getQuestionPhrase?(this: void, state: State, config: Config): Phrase | undefined;

  /** How the question sounds when the user asks for it again. Types without this play it as before. */
  replayQuestion?(this: void, state: State, config: Config): Phrase | undefined;

  /** How the notes of a right answer sound, in the types that are read. */
  getAnswerPhrase?(this: void, state: State): Phrase | undefined;

  /** Counts the answer for the statistics of the results screen. */
  countAnswer(this: void, state: State, config: Config, isCorrect: boolean): void;

  /** Returns the next part of what comes before the next question. Called again after each part, until none is left. */
  getInterlude?(this: void, state: State, config: Config, randomInt: RandomInt): Interlude | undefined;

  /** In the types whose answer is written: how many notes it has. */
  getNumberOfNotes?(this: void, state: State): number;

  /** In the same types: whether `answeredNotes` are right. */
  isWrittenRight?(this: void, state: State, config: Config): boolean;
}

/** Something between two questions that needs no answer. */
export interface Interlude {
  readonly durationMs: number;
  readonly phrase?: Phrase;
  /** This phrase is the first of several that belong together with the question. */
  readonly isNewToTheEar?: boolean;
}
