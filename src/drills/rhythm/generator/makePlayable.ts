import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { mostNoteValuesOnStaff } from "../../../music/input/RhythmInputHelper";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { DrillConfig } from "../DrillConfig";
import type { DrillTimeSignature } from "../DrillTimeSignature";
import { RhythmRules } from "../RhythmRules";
import type { PlacementRules } from "./canPlace";
import { drawStaff } from "./drawStaff";
import { findSparseBars } from "./sparseBars";

/** The rules that allow the most bars. */
export const freestRules = { rules: RhythmRules.Advanced, allowRestsAtTheEndOfBeats: true };

/** Enough to come upon what a drill asks for in vain. */
const rehearsedQuestions = 8;

/**
 * Prepares a drill whose options may contradict its elements. The freest rules hold where its own allow no bar. A meter
 * that nothing fills never comes, and an element that fits into no bar is not waited for. The limits for the notes of a
 * staff give way as far as they must: once for the whole run, whose staves have the same height.
 */
export function makePlayable(type: KIVDrillType, config: DrillConfig, random: RandomInt): void {
  const meters = config.timeSignatures ?? [];
  const canFill = ({ timeSignature }: DrillTimeSignature, rules?: PlacementRules) =>
    findSparseBars(timeSignature, config, rules).length > 0;
  if (meters.some((meter) => !canFill(meter) && canFill(meter, freestRules))) Object.assign(config, freestRules);

  let hasChoice = false;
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
    hasChoice ||= found.length > 1;
  }

  const { maxNumberOfNotes: neededNotes } = config;
  const limits = [0, 2, 4, 8, 16].map((more) => Math.min(neededNotes + more, mostNoteValuesOnStaff));
  // Where there is but one bar, more notes do not help.
  for (const limit of hasChoice ? new Set(limits) : []) {
    config.maxNumberOfNotes = limit;
    if (canBeRehearsed(type, config, random)) return;
  }
  config.maxNumberOfNotes = neededNotes;
  config.minNumberOfNotes = 1;
  config.minNumberOfBarsPerQuestion = 1;
}

function canBeRehearsed(type: KIVDrillType, config: DrillConfig, random: RandomInt): boolean {
  let previousStaff: PositionedStaff | undefined;
  for (let number = 1; number <= rehearsedQuestions; number++) {
    const question = (config.questions?.length ?? 0) + number;
    const place = { question, previousStaff, isLastQuestion: false, barsWithSameTimeSignature: Infinity };
    previousStaff = drawStaff({ ...place, type, config, random });
    if (!previousStaff) return false;
  }
  return true;
}
