import { isCustomDrillMode } from "../../../core/DrillMode";
import type { Note } from "../../../music/pitch/Note";
import { countChord, drawChord, type AskedChord } from "../questions/chordQuestion";
import { drawUntil } from "../../../core/utils/drawUntil";
import { hasReached } from "../questions/hasReached";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { takeRoot } from "../questions/takeRoot";
import { getWrittenPhrase, isSpelledAlike, writeChord, type WrittenChord } from "./writtenChord";
import type { ChordConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState, type ZAVDrillState } from "../ZAVDrillState";

interface ChordSpellingDrillState extends ZAVDrillState {
  /** The open question, or the last one. */
  asked?: WrittenChord;
  /** The roots that are still to come. */
  readonly roots: Note[];
}

const alteredRootPercent = 25;

export const chordSpelling: ZAVDrillRules<ChordConfig, ChordSpellingDrillState> = {
  createState: () => ({ ...createZAVDrillState(), roots: [] }),

  drawQuestion(state, config, randomInt) {
    const startsPlain = !hasReached(alteredRootPercent, state, config);
    state.asked = drawUntil(() => {
      const drawn = drawPosition(config, randomInt);
      return drawn && writeChord({ ...drawn, root: takeRoot(state.roots, startsPlain, randomInt) });
    });
    return state.asked !== undefined;
  },

  getNumberOfNotes: ({ asked }) => asked?.notes.length ?? 0,
  isWrittenRight: ({ asked, answeredNotes }) => asked !== undefined && isSpelledAlike(asked.notes, answeredNotes),
  getAnswerPhrase: ({ asked }) => asked && getWrittenPhrase(asked),

  countAnswer({ asked, items }, config, isCorrect) {
    if (asked) countChord(items, config, asked, isCorrect);
  },
};

/** Root position goes without saying, unless the drill asks for the position of every chord. */
export function isPositionNamed({ chords, inversions }: ChordConfig, { inversion }: AskedChord): boolean {
  return inversion > 0 || chords.every((chord) => inversions.has(chord.getType()));
}

function drawPosition(config: ChordConfig, randomInt: RandomInt): ReturnType<typeof drawChord> {
  const drawn = drawChord(config, randomInt);
  // Where one chord is practised in all its positions, the one that everybody knows comes less often.
  const isWellKnown = drawn?.inversion === 0 && config.chords.length === 1 && !isCustomDrillMode(config.drillMode);
  return isWellKnown && randomInt(2) === 0 ? drawChord(config, randomInt) : drawn;
}
