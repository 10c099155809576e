import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { getChooserStep } from "../../../../training/editor/zav/zavStepOrder";
import type { AppSteps } from "../EditorContext";
import { ChordChooser } from "./ChordChooser";
import { IntervalChooser } from "./IntervalChooser";
import { InversionChooser } from "./InversionChooser";
import { ScaleChooser } from "./ScaleChooser";
import { ZavOptions } from "./ZavOptions";
import { ZavTypeSelect } from "./ZavTypeSelect";

export const zavSteps: AppSteps = {
  screens: {
    [CustomDrillEditStep.TypeSelect]: ZavTypeSelect,
    [CustomDrillEditStep.IntervalChooser]: IntervalChooser,
    [CustomDrillEditStep.ChordChooser]: ChordChooser,
    [CustomDrillEditStep.InversionChooser]: InversionChooser,
    [CustomDrillEditStep.ScaleChooser]: ScaleChooser,
    [CustomDrillEditStep.Options]: ZavOptions,
  },
  getFirstStep: (existing) => (existing ? getChooserStep(existing.type) : CustomDrillEditStep.TypeSelect),
};
