import { DrillMode, isCustomDrillMode } from "../../../core/DrillMode";
import { Chord } from "../../../music/pitch/Chord";
import { getDegreeMarkup } from "../../../music/pitch/chordMarkup";
import { Key } from "../../../music/pitch/Key";
import { Note } from "../../../music/pitch/Note";
import type { Split } from "../../run/DrillItemStatistics";
import type { DrillProps } from "../../DrillProps";
import { ChordPosition } from "../ChordPosition";
import { closePosition, type AskedChord } from "../questions/chordQuestion";
import { countItem } from "../questions/countItem";
import { drawTonic } from "./drawTonic";
import { drawUntil } from "../../../core/utils/drawUntil";
import { drawPosition, inDirection, voiceChord, voiceLike, type HeardChord, type VoicedChord } from "./heardChord";
import { KeyChangeStep, playStep } from "./keyChange";
import { moveByOctaves } from "../questions/moveByOctaves";
import type { Phrase } from "../Phrase";
import {
  compareWithAsked,
  createPlayedState,
  drawManner,
  getModeSplits,
  getPhrase,
  replayAsked,
  setAsked,
  type PlayedState,
} from "../questions/playedQuestion";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { ChordDegreeRecognitionConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";

/** An answer, whose parts are given one by one where inversions are asked. */
export interface DegreeHalves {
  /** Its index in the key. */
  readonly degree: number;
  readonly inversion: number;
}

interface AskedDegree extends HeardChord {
  readonly degree: number;
}

export interface ChordDegreeRecognitionDrillState extends PlayedState<AskedDegree> {
  half: Partial<DegreeHalves>;
  /** Of all keys up to the present one. */
  readonly tonics: Note[];
  /** How far the change to the present key is, before its first question. */
  keyChangeStep?: KeyChangeStep;
  questionsInKey: number;
  /** Where each degree was last heard, so that it stays there while the user compares. */
  roots: Partial<Record<number, Note>>;
}

type State = ChordDegreeRecognitionDrillState;
type Config = ChordDegreeRecognitionConfig;

const openArcadeQuestions = 36;

/** B flat: in the second octave, chords sound muddy on the roots below it. */
const lowestRoot = { octave: 2, number: 10 };

export const chordDegreeRecognition: ZAVDrillRules<Config, State> = {
  createState: () => ({ ...createPlayedState(), tonics: [], questionsInKey: 0, roots: {} }),

  getInterlude(state, config, randomInt) {
    const { tonics } = state;
    const step = getNextStep(state, config);
    const isNewKey = step !== undefined && state.keyChangeStep === undefined;
    state.keyChangeStep = step;
    if (isNewKey) {
      state.asked = undefined;
      state.questionsInKey = 0;
      tonics.push(drawTonic(config.keyMode, tonics, config, randomInt));
    }
    return step === undefined ? undefined : playStep(step, config.keyMode, tonics.at(-1)!);
  },

  drawQuestion(state, config, randomInt) {
    const { asked: previous } = state;
    // Of two answers, the other one would always be next.
    const mayRepeat = config.degrees?.length === 2 && !config.withInversions;
    const asked = drawUntil(
      () => drawDegree(state, config, randomInt),
      ({ degree, inversion }) => mayRepeat || degree !== previous?.degree || inversion !== previous.inversion,
    );
    if (!asked) return false;
    setAsked(state, asked);
    state.roots = { [asked.degree]: asked.root };
    return true;
  },

  getQuestionPhrase: ({ asked }, config) => asked && getPhrase(asked, config),
  replayQuestion: replayAsked,

  countAnswer(state, config, isCorrect) {
    const { asked, items } = state;
    state.questionsInKey++;
    if (!asked) return;
    const { degree, inversion } = asked;
    const name = getDegreeMarkup(config.keyMode, config.fourNotesChords, degree);
    const inversionSplits = config.withInversions ? [`${inversion}` as Split] : [];
    const splits = [...getModeSplits(asked, config), ...inversionSplits];
    countItem(items, { key: name, name, sortOrder: degree }, isCorrect, splits);
  },
};

function getNextStep({ keyChangeStep, tonics, questionsInKey }: State, config: Config): KeyChangeStep | undefined {
  if (keyChangeStep !== undefined) return keyChangeStep === KeyChangeStep.Ready ? undefined : keyChangeStep + 1;
  if (tonics.length === 0) return KeyChangeStep.Tonic;
  return questionsInKey >= config.numberOfQuestionsPerKey ? KeyChangeStep.Announcement : undefined;
}

/** 0 when the position is not asked. */
export function getHighestInversion({ withInversions, fourNotesChords }: Config): number {
  if (!withInversions) return 0;
  return fourNotesChords ? 3 : 2;
}

export function isHeardDegree({ asked }: State, { degree, inversion }: DegreeHalves): boolean {
  return asked?.degree === degree && asked.inversion === inversion;
}

/** Whether other chords of the key may be heard. Not where points count: the next questions ask for them too. */
export function mayCompareDegrees(props: DrillProps): boolean {
  if (props.type === DrillMode.CustomProgramDrill) return !props.customProgram.scoring;
  return props.type === DrillMode.QuickCustomDrill;
}

/** How another degree sounds in place of the one that was asked. */
export function compareDegree(
  state: State,
  config: Config,
  { degree, inversion }: DegreeHalves,
  randomInt: RandomInt,
): Phrase | undefined {
  const { asked, roots } = state;
  if (!asked) return undefined;
  const root = (roots[degree] ??= drawRoot(state, config, degree, randomInt));
  const compared = { chord: getChord(config, degree), inversion, root };
  const notes = isOpen(state, config) ? voiceLike(asked, compared) : voiceChord(compared, closePosition)?.notes;
  return notes && compareWithAsked(state, config, `${degree}.${inversion}`, inDirection(notes, asked.direction));
}

function drawDegree(state: State, config: Config, randomInt: RandomInt): AskedDegree | undefined {
  const { keyMode, degrees, speed } = config;
  const degree = degrees ? degrees[randomInt(degrees.length)]! : randomInt(new Key(keyMode).getNumberOfChordDegrees());
  const inversion = randomInt(getHighestInversion(config) + 1);
  const root = drawRoot(state, config, degree, randomInt);
  const chord = { chord: getChord(config, degree), inversion, root };
  const voiced = isOpen(state, config) ? drawOpenVoicing(chord, randomInt) : voiceChord(chord, closePosition);
  if (!voiced) return undefined;
  const manner = drawManner(config, config.direction, randomInt);
  return { ...voiced, ...manner, degree, speed, notes: inDirection(voiced.notes, manner.direction) };
}

/** Any voicing that the instruments can play from this root. If there is none, the chord goes down. */
function drawOpenVoicing(asked: AskedChord, randomInt: RandomInt): VoicedChord | undefined {
  return drawUntil(
    () => voiceChord(asked, drawPosition(asked, closePosition, randomInt)),
    ({ root }) => root.equals(asked.root, true),
  );
}

/** Whether the notes of a chord may lie far apart. */
function isOpen({ stats }: State, { drillMode, chordPositions }: Config): boolean {
  const isLate = drillMode === DrillMode.Arcade && stats.numberOfQuestions >= openArcadeQuestions;
  return isLate || chordPositions === ChordPosition.Open;
}

const getChord = ({ keyMode, fourNotesChords }: Config, degree: number) =>
  new Key(keyMode).getChord(degree, fourNotesChords, new Chord());

/** The root of a degree above the present tonic or, for those that lie far up, below it too. */
function drawRoot({ tonics }: State, { keyMode, drillMode }: Config, degree: number, randomInt: RandomInt): Note {
  const root = new Key(keyMode).getRootNote(degree, tonics.at(-1)!, new Note());
  const octave = root.getSoundingOctave();
  const goesDown = degree > 1 && octave > lowestRoot.octave && randomInt(2) === 0;
  const isMuddy =
    !isCustomDrillMode(drillMode) && octave - 1 === lowestRoot.octave && root.getNumber() < lowestRoot.number;
  return goesDown && !isMuddy ? moveByOctaves(root, -1) : root;
}
