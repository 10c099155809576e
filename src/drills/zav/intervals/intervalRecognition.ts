import { DrillMode, isCustomDrillMode } from "../../../core/DrillMode";
import type { TextKey } from "../../../core/texts/TextKey";
import { Interval } from "../../../music/pitch/Interval";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import type { Note } from "../../../music/pitch/Note";
import { ZAVDrillType } from "../../ZAVDrillType";
import { getSpeed } from "../arcadePace";
import { Direction } from "../Direction";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getTonicOctaves } from "../questions/getTonicOctaves";
import { hasReached } from "../questions/hasReached";
import { countInterval, spell, type IntervalHalves } from "../questions/intervalQuestion";
import { moveByOctaves } from "../questions/moveByOctaves";
import type { Phrase } from "../Phrase";
import {
  compareWithAsked,
  createPlayedState,
  drawManner,
  getPhrase,
  getPlayedSplits,
  replayAsked,
  setAsked,
  type PlayedQuestion,
  type PlayedState,
} from "../questions/playedQuestion";
import { drawFixedRoot, placeInterval, type PlacedInterval } from "./placeInterval";
import { playableOctaves } from "../questions/playableOctaves";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { IntervalRecognitionConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";

interface IntervalRecognitionDrillState extends PlayedState<AskedInterval> {
  half: Partial<IntervalHalves>;
}

interface AskedInterval extends PlayedQuestion, PlacedInterval {
  readonly interval: Interval;
  readonly notes: PlacedInterval["notes"];
}

type Config = IntervalRecognitionConfig;

// When questions grow harder
const rootOctaves = {
  usual: { octave1: 3, octave2: 4 },
  wide: { octave1: 2, octave2: 5 },
  widePercent: 80,
  wideArcadeQuestions: 30,
};
const anyDirectionPercent = 30;
const arcadeAnyDirectionQuestions = 20;

export const intervalRecognition: ZAVDrillRules<Config, IntervalRecognitionDrillState> = {
  createState: createPlayedState,

  drawQuestion(state, config, randomInt) {
    const { asked: previous, stats } = state;
    const { intervals, intervalsWithWeight, fixedRoot, compound } = config;
    const direction = getDirection(state, config);
    const speed = getSpeed(config, ZAVDrillType.IntervalRecognition, stats.numberOfQuestions);
    const { octave1, octave2 } = getTonicOctaves(rootOctaves, state, config);
    const root = fixedRoot ? (previous?.root ?? drawFixedRoot(config, randomInt)) : undefined;
    const place = { octave1, octave2, fixedRoot: root, compound };
    // Two intervals on one root have to come again soon.
    const mayRepeat = fixedRoot && intervals.length <= 2;

    const asked = drawUntil(
      () => {
        const interval = intervalsWithWeight[randomInt(intervalsWithWeight.length)];
        const manner = drawManner(config, direction, randomInt);
        const placed = interval && placeInterval(interval, manner.direction, place, randomInt);
        return placed && { ...manner, ...placed, interval, speed };
      },
      ({ notes }) => mayRepeat || !soundAlike(notes, previous?.notes),
    );
    if (asked) setAsked(state, asked);
    return asked !== undefined;
  },

  getQuestionPhrase: ({ asked }, config) => asked && getPhrase(asked, config),
  replayQuestion: replayAsked,

  countAnswer({ asked, items }, config, isCorrect) {
    if (asked) countInterval(items, asked.interval, isCorrect, getPlayedSplits(asked, config));
  },
};

/** Named by its two halves, an interval may also be one that sounds the same. */
export function isSameSound({ asked }: IntervalRecognitionDrillState, { number, quality }: IntervalHalves): boolean {
  return Interval.isValid(number, quality) && asked?.interval.isEnharmonicallyEquivalentTo(number, quality) === true;
}

/** Plays another interval from the question's first note, or gives the key of a text that says why it cannot. */
export function compareInterval(
  state: IntervalRecognitionDrillState,
  config: Config,
  interval: Interval,
): Phrase | TextKey<"drill"> | undefined {
  const { asked } = state;
  if (!asked) return undefined;
  const [first] = asked.notes;
  const second = spell(first, interval, asked.direction);
  if (!second) return undefined;
  const octave = second.getSoundingOctave();
  if (octave > playableOctaves.octave2) return "note_too_high";
  if (octave < playableOctaves.octave1) return "note_too_low";
  const shift = asked.direction === Direction.Up ? asked.addedOctaves : -asked.addedOctaves;
  const canShift = interval.getNumber() < IntervalNumber.Octave && isPlayable(octave + shift);
  const notes = [first, canShift ? moveByOctaves(second, shift) : second];
  return compareWithAsked(state, config, interval.toString(), notes);
}

/** How an interval may sound in the drill that is about to start. */
export function previewInterval(config: Config, interval: Interval, randomInt: RandomInt): Phrase | undefined {
  const { octave1, octave2 } = isCustomDrillMode(config.drillMode) ? config : rootOctaves.usual;
  const place = { octave1, octave2, compound: config.compound };
  const question = drawUntil(() => {
    const manner = drawManner(config, config.direction, randomInt);
    const placed = placeInterval(interval, manner.direction, place, randomInt);
    return placed && { ...manner, ...placed, speed: config.speed };
  });
  return question && getPhrase(question, config);
}

function getDirection(state: IntervalRecognitionDrillState, config: Config): Direction {
  const { drillMode, direction } = config;
  const isEarly =
    (drillMode === DrillMode.Classic && !hasReached(anyDirectionPercent, state, config)) ||
    (drillMode === DrillMode.Arcade && state.stats.numberOfQuestions < arcadeAnyDirectionQuestions);
  return isEarly ? Direction.Up : direction;
}

const isPlayable = (octave: number) => octave >= playableOctaves.octave1 && octave <= playableOctaves.octave2;

function soundAlike(notes: readonly Note[], others: readonly Note[] = []): boolean {
  return notes.every((note, place) => others[place]?.isEnharmonicallyEquivalentTo(note, true));
}
