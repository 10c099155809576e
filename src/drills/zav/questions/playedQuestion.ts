import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { Note } from "../../../music/pitch/Note";
import type { Split } from "../../run/DrillItemStatistics";
import { Direction } from "../Direction";
import { drawDirection } from "./drawDirection";
import type { Phrase } from "../Phrase";
import { PlayMode } from "../PlayMode";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { PlayConfig } from "../ZAVDrillConfig";
import { createZAVDrillState, type ZAVDrillState } from "../ZAVDrillState";

// Intervals, chords and degrees are played, played again and compared in the same ways.

/** The notes of a question, and how they are played. Each type adds what it asks for. */
export interface PlayedQuestion {
  /** In the order in which they are heard. */
  readonly notes: readonly Note[];
  /** They sound together. */
  readonly isHarmonic: boolean;
  readonly direction: Direction.Up | Direction.Down;
  /** Ms from note to note, where they do not. */
  readonly speed: number;
}

export interface PlayedState<Question extends PlayedQuestion = PlayedQuestion> extends ZAVDrillState {
  /** The open question, or the last one. */
  asked?: Question;
  /** Its notes sound together and were last heard one by one. */
  harmonicReplayed: boolean;
  /** The answer that was last heard for comparison with all its notes together. */
  lastComparison?: string;
}

export function createPlayedState(): PlayedState<never> {
  return { ...createZAVDrillState(), harmonicReplayed: false };
}

export function setAsked<Question extends PlayedQuestion>(state: PlayedState<Question>, asked: Question): void {
  state.asked = asked;
  state.harmonicReplayed = false;
  state.lastComparison = undefined;
}

/** Draws what a configuration leaves open. Notes that sound together always count as going up. */
export function drawManner(
  { mode }: PlayConfig,
  direction: Direction,
  randomInt: RandomInt,
): Pick<PlayedQuestion, "isHarmonic" | "direction"> {
  const isHarmonic = mode === PlayMode.Harmonic || (mode === PlayMode.Both && randomInt(2) === 0);
  if (isHarmonic) return { isHarmonic, direction: Direction.Up };
  return { isHarmonic, direction: drawDirection(direction, randomInt) };
}

export function getPhrase({ notes, isHarmonic, speed }: PlayedQuestion, { mode }: PlayConfig): Phrase {
  return { notes, speed: isHarmonic ? 0 : speed, mode };
}

/** The notes one by one, for who wants to hear into what sounds together. */
function breakUp(notes: readonly Note[], { mode, speed }: PlayConfig): Phrase {
  return { notes, speed: mode === PlayMode.Both ? speed : AppConfig[AppId.ZAV].arpeggiationSpeed };
}

/** Once it is answered, a question whose notes sound together is heard by turns as it was and note by note. */
export function replayAsked(state: PlayedState, config: PlayConfig): Phrase | undefined {
  const { asked, harmonicReplayed, question } = state;
  if (!asked) return undefined;
  if (asked.isHarmonic && question?.answered) {
    state.harmonicReplayed = !harmonicReplayed;
    state.lastComparison = undefined;
  }
  return harmonicReplayed ? breakUp(asked.notes, config) : getPhrase(asked, config);
}

/** How another answer would have sounded. Asked for twice in a row, notes that sound together are heard one by one. */
export function compareWithAsked(
  state: PlayedState,
  config: PlayConfig,
  answer: string,
  notes: readonly Note[],
): Phrase | undefined {
  const { asked, lastComparison } = state;
  if (!asked) return undefined;
  const isRepeated = lastComparison === answer;
  state.harmonicReplayed = false;
  state.lastComparison = asked.isHarmonic && !isRepeated ? answer : undefined;
  return isRepeated ? breakUp(notes, config) : getPhrase({ ...asked, notes }, config);
}

// What the drill leaves to chance is told apart in the statistics.

export function getModeSplits({ isHarmonic }: PlayedQuestion, { mode }: PlayConfig): Split[] {
  if (mode !== PlayMode.Both) return [];
  return [isHarmonic ? "harmonic" : "melodic"];
}

export function getPlayedSplits(question: PlayedQuestion, config: PlayConfig): Split[] {
  const splits = getModeSplits(question, config);
  const hasAnyDirection = config.direction === Direction.Both && !question.isHarmonic;
  return hasAnyDirection ? [...splits, question.direction === Direction.Up ? "asc" : "desc"] : splits;
}
