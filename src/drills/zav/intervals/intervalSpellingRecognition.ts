import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { Interval } from "../../../music/pitch/Interval";
import { defaultOctave, type Note } from "../../../music/pitch/Note";
import { Direction } from "../Direction";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getRandomNote } from "../questions/getRandomNote";
import { hasReached } from "../questions/hasReached";
import { countInterval, spell, type IntervalHalves } from "../questions/intervalQuestion";
import type { IntervalConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState, type ZAVDrillState } from "../ZAVDrillState";

interface IntervalSpellingRecognitionDrillState extends ZAVDrillState {
  /** The open question, or the last one. */
  asked?: { readonly interval: Interval; readonly root: Note; readonly top: Note };
  half: Partial<IntervalHalves>;
}

const doubleAlterationPercent = 30;

export const intervalSpellingRecognition: ZAVDrillRules<IntervalConfig, IntervalSpellingRecognitionDrillState> = {
  createState: createZAVDrillState,

  drawQuestion(state, config, randomInt) {
    const { asked: previous } = state;
    const { intervalsWithWeight } = config;
    const mayBeDoublyAltered = hasReached(doubleAlterationPercent, state, config);
    state.asked = drawUntil(
      () => {
        const root = getRandomNote(defaultOctave, defaultOctave, randomInt);
        const interval = intervalsWithWeight[randomInt(intervalsWithWeight.length)];
        const top = interval && spell(root, interval, Direction.Up);
        return top && { interval, root, top };
      },
      ({ root, top }) =>
        (mayBeDoublyAltered || Math.abs(top.getAlteration()) < 2) &&
        !(previous?.root.equals(root) && previous.top.equals(top)),
    );
    return state.asked !== undefined;
  },

  getAnswerPhrase: ({ asked }) =>
    asked && { notes: [asked.root, asked.top], speed: AppConfig[AppId.ZAV].arpeggiationSpeed },

  countAnswer({ asked, items }, _config, isCorrect) {
    if (asked) countInterval(items, asked.interval, isCorrect);
  },
};

/** Whether an answer names the written interval. It has one name only, whatever else sounds the same. */
export function isWrittenInterval(
  { asked }: IntervalSpellingRecognitionDrillState,
  { number, quality }: IntervalHalves,
): boolean {
  return asked?.interval.getNumber() === number && asked.interval.getQuality() === quality;
}
