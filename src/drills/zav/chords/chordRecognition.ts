/*
 * Lets the user recognise chords by ear: a chord type and inversion are drawn, placed on a root,
 * voiced and given a manner of playing. Both drawQuestion and previewChord build their chord with
 * createQuestion, but only drawQuestion stores it as the asked one. The question phrase, the
 * judging, the comparison and the count all start from that stored chord, and do without a result
 * while there is none.
 */
import { Chord } from "../../../music/pitch/Chord";
import type { Note } from "../../../music/pitch/Note";
import { ZAVDrillType } from "../../ZAVDrillType";
import { getSpeed } from "../arcadePace";
import { countChord, drawChord, isRightChord, type AskedChord, type ChordHalves } from "../questions/chordQuestion";
import { placeBeside, placeChord } from "./chordVoicing";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getRandomNote } from "../questions/getRandomNote";
import { inDirection, type HeardChord } from "./heardChord";
import type { Phrase } from "../Phrase";
import {
  compareWithAsked,
  createPlayedState,
  drawManner,
  getPhrase,
  getPlayedSplits,
  replayAsked,
  setAsked,
  type PlayedState,
} from "../questions/playedQuestion";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { ChordRecognitionConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";

export interface ChordRecognitionDrillState extends PlayedState<HeardChord> {
  /**
   * Either part may still be missing, while isHeardChord and compareChord need both.
   */
  half: Partial<ChordHalves>;
  /** The root of all questions, in drills that keep to one. */
  fixedRoot?: Note;
}

type State = ChordRecognitionDrillState;
type Config = ChordRecognitionConfig;

export const chordRecognition: ZAVDrillRules<Config, State> = {
  createState: createPlayedState,

  drawQuestion(state, config, randomInt) {
    const { asked: previous } = state;
    const { chords, fixedRoot, octave1, octave2 } = config;
    // Drawn with the first question only; a new draw each time would move the root between
    // questions.
    if (fixedRoot) state.fixedRoot ??= getRandomNote(octave1, octave2, randomInt);
    // Two chords on one root have to come again soon.
    const mayRepeat = fixedRoot && chords.length <= 2;

    // A draw is turned down only if type, inversion and root all match the last question. Before
    // the first question the type is compared with undefined, so the first chord that can be
    // played passes.
    const asked = drawUntil(
      () => {
        const drawn = drawChord(config, randomInt);
        return drawn && createQuestion(drawn, state, config, randomInt);
      },
      ({ chord, inversion, root }) =>
        mayRepeat ||
        chord.getType() !== previous?.chord.getType() ||
        inversion !== previous.inversion ||
        !root.isEnharmonicallyEquivalentTo(previous.root),
    );
    // If no question is found, the last one stays in place and the caller gets false.
    if (asked) setAsked(state, asked);
    return asked !== undefined;
  },

  getQuestionPhrase: ({ asked }, config) => asked && getPhrase(asked, config),
  replayQuestion: replayAsked,

  countAnswer({ asked, items }, config, isCorrect) {
    if (asked) countChord(items, config, asked, isCorrect, getPlayedSplits(asked, config));
  },
};

/** Whether an answer names the heard chord. If positions are asked, another chord with the same notes is right too. */
export function isHeardChord({ asked }: State, config: Config, answer: ChordHalves): boolean {
  if (!asked) return false;
  const heard = { type: asked.chord.getType(), inversion: asked.inversion };
  return isRightChord(config, asked, answer, () => getSteps(answer) === getSteps(heard));
}

/** The notes of a position in semitones above its bass, whatever the octave. */
function getSteps({ type, inversion }: ChordHalves): string {
  // With the root in front as 0, the index of a note is also the inversion that puts it in the
  // bass.
  const notes = [0, ...new Chord(type).getIntervals().map((interval) => interval.numberOfSemitones())];
  // A position that the chord lacks, such as 3 of a triad, has no bass. Its steps become NaN and
  // match no real position.
  const bass = notes[inversion]!;
  // Notes below the bass move to the end, and the added 12 lifts them above it. A minor seventh, 0
  // 3 7 10, in inversion 1 becomes 0 4 7 9, just like a sixth chord in root position.
  return [...notes.slice(inversion), ...notes.slice(0, inversion)].map((note) => (note - bass + 12) % 12).join(" ");
}

/** How another chord sounds in place of the one that was asked. */
export function compareChord(state: State, config: Config, answer: ChordHalves): Phrase | undefined {
  const { asked } = state;
  const notes = asked && placeBeside(asked, answer, state, config);
  const name = `${answer.type}.${answer.inversion}`;
  return notes && compareWithAsked(state, config, name, inDirection(notes, asked.direction));
}

/** How a chord may sound in the drill that is about to start. */
export function previewChord(
  state: State,
  config: Config,
  { type, inversion }: ChordHalves,
  randomInt: RandomInt,
): Phrase | undefined {
  const question = drawUntil(() => createQuestion({ chord: new Chord(type), inversion }, state, config, randomInt));
  return question && getPhrase(question, config);
}

function createQuestion(
  chord: Omit<AskedChord, "root">,
  state: State,
  config: Config,
  randomInt: RandomInt,
): HeardChord | undefined {
  // Without a fixed root this is undefined, and the root is left to placeChord.
  const voiced = placeChord({ ...chord, root: state.fixedRoot }, state, config, randomInt);
  if (!voiced) return undefined;
  const manner = drawManner(config, config.direction, randomInt);
  const speed = getSpeed(config, ZAVDrillType.ChordRecognition, state.stats.numberOfQuestions);
  // The notes come last, so that those in playing order replace the voiced ones.
  return { ...voiced, ...manner, speed, notes: inDirection(voiced.notes, manner.direction) };
}
