import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { DrillTimeSignature } from "../../../drills/rhythm/DrillTimeSignature";
import { selectableTimeSignatures } from "../../../music/rhythm/selectableTimeSignatures";
import { TimeSignature } from "../../../music/rhythm/TimeSignature";
import type { ChoiceRules } from "../ChoiceRules";
import { dropOutdatedClassicDescription } from "./classicDescription";
import { checkRhythmElements } from "./RhythmElementPage";

type TimeSignatureSelection = readonly DrillTimeSignature[];

export const editorTimeSignatures = selectableTimeSignatures.filter((meter) => meter !== TimeSignature.TS_8_4);

export const isSelected = (selection: TimeSignatureSelection, meter: TimeSignature): boolean =>
  selection.some(({ timeSignature }) => timeSignature.equals(meter));

/** In the order in which they are offered. Whatever a model said about when each of them comes in is given up. */
export function toggleTimeSignature(selection: TimeSignatureSelection, clicked: TimeSignature): TimeSignatureSelection {
  return editorTimeSignatures
    .filter((meter) => isSelected(selection, meter) !== meter.equals(clicked))
    .map((meter) => new DrillTimeSignature(meter, 0));
}

export const timeSignatureChoice: ChoiceRules<TimeSignatureSelection> = {
  // A new rhythm drill is made from the remembered one, so there is nothing more to recall.
  read: (drill) => drill.getDrillConfig().timeSignatures ?? [],

  findProblem: (selection) => (selection.length > 0 ? undefined : { key: "custom_drill_no_time_signature_selected" }),

  /** The elements of the other meters are dropped. Fixed questions stay, whatever meters they are in. */
  apply(selection, into) {
    const config = into.getDrillConfig();
    config.timeSignatures = [...selection];
    config.getRidOfOrphanRhythmElements();
    dropOutdatedClassicDescription(into);
  },
};

/** Whether a drill may be saved without the later steps, which would see to it that each of its meters has rhythms. */
export function hasAllItsRhythms(drill: CustomDrill): boolean {
  const config = drill.getDrillConfig();
  const meters = config.timeSignatures ?? [];
  if (meters.length === 0) return false;
  const areAllFixed = config.numberOfQuestions > 0 && config.isFixed(config.numberOfQuestions);
  return (
    areAllFixed ||
    meters.every(({ timeSignature }) => !checkRhythmElements(timeSignature, config.getRhythmElements(timeSignature)))
  );
}

/** The lines that a meter shows beside its numbers: "2+2+" above "2+1". None when its beats are equal. */
export function getBeatLines(timeSignature: TimeSignature): readonly string[] {
  const text = timeSignature.getIrregularBeatsString();
  const beats = timeSignature.getNumberOfBeats();
  if (!text) return [];
  // Every beat is one digit, so the first line has as many signs as there are beats.
  return beats < 4 ? [text] : [text.slice(0, beats), text.slice(beats)];
}
