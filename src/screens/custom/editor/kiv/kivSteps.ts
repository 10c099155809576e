/*
 * Ties each step of this app's drill editor to the component that draws it, and names the steps
 * that take the full width.
 */
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import type { AppSteps } from "../EditorContext";
import { FixedQuestionList } from "./FixedQuestionList";
import { KivOptions } from "./KivOptions";
import { KivTypeSelect } from "./KivTypeSelect";
import { RhythmElementList } from "./RhythmElementList";
import { TimeSignatureChooser } from "./TimeSignatureChooser";

const { TypeSelect, TimeSignatures, RhythmElements, FixedQuestions, Options } = CustomDrillEditStep;

export const kivSteps: AppSteps = {
  screens: {
    [TypeSelect]: KivTypeSelect,
    [TimeSignatures]: TimeSignatureChooser,
    [RhythmElements]: RhythmElementList,
    [FixedQuestions]: FixedQuestionList,
    [Options]: KivOptions,
  },
  fullWidthSteps: [RhythmElements, FixedQuestions],
  // An existing drill skips the choice of type and opens at its time signatures.
  getFirstStep: (existing) => (existing ? TimeSignatures : TypeSelect),
};
