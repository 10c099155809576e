import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { Interval } from "../../../music/pitch/Interval";
import type { Note } from "../../../music/pitch/Note";
import { Direction } from "../Direction";
import { drawUntil } from "../../../core/utils/drawUntil";
import { hasReached } from "../questions/hasReached";
import { countInterval, spell } from "../questions/intervalQuestion";
import { questionRoots } from "../questions/questionRoots";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { fillWithRoots, takeRoot } from "../questions/takeRoot";
import type { IntervalSpellingConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState, type ZAVDrillState } from "../ZAVDrillState";

interface IntervalSpellingDrillState extends ZAVDrillState {
  /** The open question, or the last one. */
  asked?: SpelledInterval;
  /** The roots that are still to come, each of them once upwards and once downwards. */
  readonly upRoots: Note[];
  readonly downRoots: Note[];
}

interface SpelledInterval {
  readonly interval: Interval;
  readonly direction: Direction.Up | Direction.Down;
  /** The note that the question names. */
  readonly start: Note;
  readonly answer: Note;
}

// When questions grow harder
const descendingPercent = 15;
const alteredRootPercent = 25;

export const intervalSpelling: ZAVDrillRules<IntervalSpellingConfig, IntervalSpellingDrillState> = {
  createState: () => ({ ...createZAVDrillState(), upRoots: [], downRoots: [] }),

  drawQuestion(state, config, randomInt) {
    state.asked = drawUntil(() => drawInterval(state, config, randomInt));
    return state.asked !== undefined;
  },

  getNumberOfNotes: () => 1,
  isWrittenRight: ({ asked, answeredNotes: [written] }) =>
    asked !== undefined && written?.equals(asked.answer) === true,

  getAnswerPhrase: ({ asked }) =>
    asked && { notes: [asked.start, asked.answer], speed: AppConfig[AppId.ZAV].arpeggiationSpeed },

  countAnswer({ asked, items }, { direction }, isCorrect) {
    if (!asked) return;
    const split = asked.direction === Direction.Up ? "asc" : "desc";
    countInterval(items, asked.interval, isCorrect, direction === Direction.Both ? [split] : []);
  },
};

function drawInterval(
  state: IntervalSpellingDrillState,
  config: IntervalSpellingConfig,
  randomInt: RandomInt,
): SpelledInterval | undefined {
  const direction = drawSide(state, config, randomInt);
  const roots = direction === Direction.Up ? state.upRoots : state.downRoots;
  const root = takeRoot(roots, !hasReached(alteredRootPercent, state, config), randomInt);
  const interval = config.intervalsWithWeight[randomInt(config.intervalsWithWeight.length)];
  const top = interval && spell(root, interval, Direction.Up);
  if (!top) return undefined;
  if (direction === Direction.Up) return { interval, direction, start: root, answer: top };
  return isUsualStart(top) ? { interval, direction, start: top, answer: root } : undefined;
}

/** Goes through both pools before either is filled again. */
function drawSide(
  state: IntervalSpellingDrillState,
  config: IntervalSpellingConfig,
  randomInt: RandomInt,
): Direction.Up | Direction.Down {
  const { upRoots, downRoots } = state;
  if (upRoots.length + downRoots.length === 0) {
    if (config.direction !== Direction.Down) fillWithRoots(upRoots);
    if (config.direction !== Direction.Up) fillWithRoots(downRoots);
  }
  if (upRoots.length === 0) return Direction.Down;
  const canDescend = downRoots.length > 0 && hasReached(descendingPercent, state, config);
  return canDescend && randomInt(2) === 0 ? Direction.Down : Direction.Up;
}

/** Nobody wants to think down from a double flat or from an E sharp. */
function isUsualStart(note: Note): boolean {
  return questionRoots.some(([letter, alteration]) => note.getNote() === letter && note.getAlteration() === alteration);
}
