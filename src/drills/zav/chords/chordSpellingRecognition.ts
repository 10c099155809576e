import { Chord } from "../../../music/pitch/Chord";
import { defaultOctave, Note } from "../../../music/pitch/Note";
import { countChord, drawChord, isRightChord, type ChordHalves } from "../questions/chordQuestion";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getRandomNote } from "../questions/getRandomNote";
import { hasReached } from "../questions/hasReached";
import { getWrittenPhrase, isSpelledAlike, writeChord, type WrittenChord } from "./writtenChord";
import type { ChordConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState, type ZAVDrillState } from "../ZAVDrillState";

interface ChordSpellingRecognitionDrillState extends ZAVDrillState {
  /** The open question, or the last one. */
  asked?: WrittenChord;
  half: Partial<ChordHalves>;
}

const alteredRootPercent = 25;

export const chordSpellingRecognition: ZAVDrillRules<ChordConfig, ChordSpellingRecognitionDrillState> = {
  createState: createZAVDrillState,

  drawQuestion(state, config, randomInt) {
    const { asked: previous } = state;
    const mayBeAltered = hasReached(alteredRootPercent, state, config);
    state.asked = drawUntil(
      () => {
        const note = getRandomNote(defaultOctave, defaultOctave, randomInt);
        const root = mayBeAltered ? note : new Note(note.getNote());
        const drawn = drawChord(config, randomInt);
        return drawn && writeChord({ ...drawn, root });
      },
      ({ notes }) => !previous || !isSpelledAlike(notes, previous.notes),
    );
    return state.asked !== undefined;
  },

  getAnswerPhrase: ({ asked }) => asked && getWrittenPhrase(asked),

  countAnswer({ asked, items }, config, isCorrect) {
    if (asked) countChord(items, config, asked, isCorrect);
  },
};

/** Whether an answer names the written chord. If positions are asked, another one with the same notes is right too. */
export function isWrittenChord(
  { asked }: ChordSpellingRecognitionDrillState,
  config: ChordConfig,
  answer: ChordHalves,
): boolean {
  return asked !== undefined && isRightChord(config, asked, answer, () => isReadable(asked, answer));
}

function isReadable({ notes }: WrittenChord, { type, inversion }: ChordHalves): boolean {
  const root = notes[(notes.length - inversion) % notes.length];
  const other = root && writeChord({ chord: new Chord(type), root, inversion });
  return other !== undefined && isSpelledAlike(notes, other.notes);
}
