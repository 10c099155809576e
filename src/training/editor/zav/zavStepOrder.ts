import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillType } from "../../../drills/DrillType";
import { ZAVDrillType } from "../../../drills/ZAVDrillType";
import { CustomDrillEditStep } from "../CustomDrillEditStep";

const { IntervalChooser, ChordChooser, InversionChooser, ScaleChooser, Options } = CustomDrillEditStep;

export const zavDrillTypes = Object.values(ZAVDrillType).filter((type) => typeof type === "number");

/** The step that follows the choice of the type. Dictations and degrees have nothing to choose but their options. */
export function getChooserStep(type: DrillType): CustomDrillEditStep {
  if (type <= ZAVDrillType.IntervalSpellingRecognition) return IntervalChooser;
  if (type <= ZAVDrillType.ChordSpellingRecognition) return ChordChooser;
  return type <= ZAVDrillType.ScaleSpellingRecognition ? ScaleChooser : Options;
}

/** The steps that a drill has passed between its type and its options. */
export function getChooserSteps(drill: CustomDrill): readonly CustomDrillEditStep[] {
  const first = getChooserStep(drill.type);
  if (first === Options) return [];
  return first === ChordChooser && drill.getPropertyArray("inversions") ? [first, InversionChooser] : [first];
}
