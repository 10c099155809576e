/*
 * Asks for scales by ear: it draws a scale, a tonic and a direction, plays them as a phrase and
 * counts the answer under the type of scale. The drawn question stays in the state as `asked`,
 * from which the phrase, the count and the comparison with another scale all follow. The next draw
 * reads it too, to avoid a repeat and to keep a fixed tonic. A preview needs no state and makes up
 * a question of its own.
 */
import { isCustomDrillMode } from "../../../core/DrillMode";
import type { Scale } from "../../../music/pitch/Scale";
import { ZAVDrillType } from "../../ZAVDrillType";
import { getSpeed } from "../arcadePace";
import { Direction } from "../Direction";
import { drawDirection } from "../questions/drawDirection";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getRandomNote } from "../questions/getRandomNote";
import { getTonicOctaves } from "../questions/getTonicOctaves";
import type { Phrase } from "../Phrase";
import type { RandomInt } from "../../../core/utils/RandomInt";
import {
  countScale,
  getScalePhrase,
  isRightScale,
  type AskedScale,
  type ScaleDrillState,
} from "../questions/scaleQuestion";
import type { ScaleRecognitionConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState } from "../ZAVDrillState";

type ScaleRecognitionDrillState = ScaleDrillState<PlayedScale>;

/**
 * Holds all that decides the sound, so that hearing a question again gives the same phrase.
 */
interface PlayedScale extends AskedScale {
  readonly direction: Direction;
  /** Ms from note to note. */
  readonly speed: number;
}

const usualOctaves = { octave1: 3, octave2: 3 };

const tonicRange = {
  usual: usualOctaves,
  wide: { octave1: 2, octave2: 4 },
  widePercent: 80,
  wideArcadeQuestions: 20,
};

export const scaleRecognition: ZAVDrillRules<ScaleRecognitionConfig, ScaleRecognitionDrillState> = {
  createState: createZAVDrillState,

  drawQuestion(state, config, randomInt) {
    const { asked: previous, stats } = state;
    const { scales, fixedRoot } = config;
    const { octave1, octave2 } = getTonicOctaves(tonicRange, state, config);
    const speed = getSpeed(config, ZAVDrillType.ScaleRecognition, stats.numberOfQuestions);
    // The first question has no tonic before it and draws one, which all later ones then keep.
    const fixedTonic = fixedRoot ? previous?.tonic : undefined;
    // Two scales on one tonic have to come again soon.
    const mayRepeat = fixedRoot && scales.length <= 2;

    // A question is refused only if both scale and tonic are those of the one before. A change of
    // direction alone does not make it a new one. The first question has nothing to repeat and
    // passes.
    state.asked = drawUntil(
      () => {
        // Without scales this is undefined, no question comes about and the draw reports false.
        const scale = scales[randomInt(scales.length)];
        const tonic = fixedTonic ?? getRandomNote(octave1, octave2, randomInt);
        return scale && { scale, tonic, direction: drawDirection(config.direction, randomInt), speed };
      },
      ({ scale, tonic }) =>
        mayRepeat || !isRightScale(previous, scale) || !previous?.tonic.isEnharmonicallyEquivalentTo(tonic),
    );
    return state.asked !== undefined;
  },

  getQuestionPhrase: ({ asked }) => asked && getPhrase(asked),

  countAnswer(state, config, isCorrect) {
    const isByChance = config.direction === Direction.Both;
    // With a set direction the split would say nothing new, so it is counted only where chance
    // chose the direction.
    countScale(state, isCorrect, isByChance ? [state.asked?.direction === Direction.Down ? "desc" : "asc"] : []);
  },
};

/** How another scale sounds from the tonic of the question. */
export function compareScale({ asked }: ScaleRecognitionDrillState, scale: Scale): Phrase | undefined {
  // The copy differs in its scale alone, and the open question stays as it is.
  return asked && getPhrase({ ...asked, scale });
}

/** How a scale may sound in the drill that is about to start. */
export function previewScale(config: ScaleRecognitionConfig, scale: Scale, randomInt: RandomInt): Phrase {
  // Only custom drills bring their own octaves from the start. The others begin in the usual one.
  const { octave1, octave2 } = isCustomDrillMode(config.drillMode) ? config : usualOctaves;
  const tonic = getRandomNote(octave1, octave2, randomInt);
  return getPhrase({ scale, tonic, direction: drawDirection(config.direction, randomInt), speed: config.speed });
}

function getPhrase({ direction, speed, ...asked }: PlayedScale): Phrase {
  const { notes } = getScalePhrase(asked);
  // The ascending phrase already ends with the octave, so turning it round begins there and ends
  // on the tonic. The speed is that of the question, not the one getScalePhrase gives.
  return { notes: direction === Direction.Down ? notes.toReversed() : notes, speed };
}
