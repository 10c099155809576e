/*
 * Holds the rules of the drill in which the user names a scale that is written out. drawQuestion
 * measures each new pair against the question before it, which it reads from state.asked before
 * putting the new one there.
 */
import { defaultOctave, Note } from "../../../music/pitch/Note";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getRandomNote } from "../questions/getRandomNote";
import { hasReached } from "../questions/hasReached";
import { countScale, getScalePhrase, isRightScale, type ScaleDrillState } from "../questions/scaleQuestion";
import type { ScaleConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState } from "../ZAVDrillState";

const alteredTonicPercent = 25;

export const scaleSpellingRecognition: ZAVDrillRules<ScaleConfig, ScaleDrillState> = {
  createState: createZAVDrillState,

  drawQuestion(state, config, randomInt) {
    const { asked: previous } = state;
    const { scales } = config;
    const startsPlain = !hasReached(alteredTonicPercent, state, config);
    // A pair is refused only if scale and tonic both repeat; the same scale on another tonic may
    // follow at once. Without a previous question the first pair passes.
    state.asked = drawUntil(
      () => {
        const scale = scales[randomInt(scales.length)];
        const root = getRandomNote(defaultOctave, defaultOctave, randomInt);
        // Only the letter is kept for a plain start, so a drawn Bb becomes B.
        return scale && { scale, tonic: startsPlain ? new Note(root.getNote()) : root };
      },
      ({ scale, tonic }) => !isRightScale(previous, scale) || !previous?.tonic.equals(tonic),
    );
    return state.asked !== undefined;
  },

  getAnswerPhrase: ({ asked }) => asked && getScalePhrase(asked),
  countAnswer: (state, _, isCorrect) => countScale(state, isCorrect),
};
