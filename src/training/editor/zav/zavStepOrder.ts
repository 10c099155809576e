import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillType } from "../../../drills/DrillType";
import { zavTasks, type ZAVSubject } from "../../../drills/zavTasks";
import { CustomDrillEditStep } from "../CustomDrillEditStep";

const { IntervalChooser, ChordChooser, InversionChooser, ScaleChooser, Options } = CustomDrillEditStep;

/** Melodies and degrees have nothing to choose but their options. */
const chooserSteps: Readonly<Record<ZAVSubject, CustomDrillEditStep>> = {
  Interval: IntervalChooser,
  Chord: ChordChooser,
  Scale: ScaleChooser,
  Melody: Options,
  Degree: Options,
};

/** The step that follows the choice of the type. */
export function getChooserStep(type: DrillType): CustomDrillEditStep {
  const task = zavTasks[type];
  return task ? chooserSteps[task.subject] : Options;
}

/** The steps that a drill has passed between its type and its options. */
export function getChooserSteps(drill: CustomDrill): readonly CustomDrillEditStep[] {
  const first = getChooserStep(drill.type);
  if (first === Options) return [];
  return first === ChordChooser && drill.getPropertyArray("inversions") ? [first, InversionChooser] : [first];
}
