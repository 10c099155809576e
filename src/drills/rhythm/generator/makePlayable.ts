import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { DrillConfig } from "../DrillConfig";
import type { DrillTimeSignature } from "../DrillTimeSignature";
import { isAReadingDrill } from "../rhythmDrillTypes";
import { RhythmRules } from "../RhythmRules";
import type { PlacementRules } from "./canPlace";
import { findLimits } from "./findLimits";
import { findSparseBars } from "./sparseBars";
import { canBeGuessed, writeQuestions } from "./writeQuestions";

/** The rules that allow the most bars. */
export const freestRules = { rules: RhythmRules.Advanced, allowRestsAtTheEndOfBeats: true };

/**
 * Prepares a custom drill, whose options may contradict each other. What a teacher wants to be practised always comes:
 * every figure, every meter, and in each question a mandatory figure if its meter has any. And nobody passes without
 * listening. What stands in the way of that gives way, in this order and no further than it must:
 *
 * 1. Neighbours differ. Bars and questions repeat each other where the figures make only a few rhythms.
 * 2. The number of bars that a question aims at.
 * 3. The most notes that it may have.
 * 4. The fewest notes that it may have. Who asks for more than the usual three wants busy bars: then this limit gives
 *    way to more choice, but not to a figure that is too long for so many notes.
 * 5. The most bars that it may have.
 *
 * The limits are the same for the whole run, whose staves have one height, and for everybody who has the drill.
 */
export function makePlayable(type: KIVDrillType, config: DrillConfig, random: RandomInt): void {
  dropWhatNeverFits(config);
  const { limits, drafts } = findLimits(type, config);
  Object.assign(config, limits);
  // A few drafts that all differ do not tell how often each of them would come.
  const hasRepeats = new Set(drafts.map(({ rhythm }) => rhythm)).size < drafts.length;
  // Who reads has no need to guess.
  if (!isAReadingDrill(type) && hasRepeats && canBeGuessed(drafts)) writeQuestions(type, config, random);
}

/**
 * The freest rules hold where the drill's own allow no bar. A meter that nothing fills never comes, and an element that
 * fits into no bar is not waited for.
 */
function dropWhatNeverFits(config: DrillConfig): void {
  const meters = config.timeSignatures ?? [];
  const canFill = ({ timeSignature }: DrillTimeSignature, rules?: PlacementRules) =>
    findSparseBars(timeSignature, config, rules).length > 0;
  if (meters.some((meter) => !canFill(meter) && canFill(meter, freestRules))) Object.assign(config, freestRules);

  for (const meter of meters) {
    const found = findSparseBars(meter.timeSignature, config);
    if (found.length === 0) meter.startingQuestion = Infinity;
    if (!found.some(({ hasMandatoryElement }) => hasMandatoryElement)) {
      for (const element of config.getRhythmElements(meter.timeSignature) ?? []) {
        if (!element.rhythmElement.isATie()) element.mandatory = false;
      }
    }
    const notes = found.map(({ bar }) => bar.getNumberOfNoteValues());
    config.maxNumberOfNotes = Math.max(config.maxNumberOfNotes, ...notes);
  }
}
