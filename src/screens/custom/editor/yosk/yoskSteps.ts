/*
 * Maps the four editing steps of this drill editor to the components that draw them.
 */
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import type { AppSteps } from "../EditorContext";
import { ClefChooser } from "./ClefChooser";
import { KeySignatureChooser } from "./KeySignatureChooser";
import { NoteChooser } from "./NoteChooser";
import { YoskOptions } from "./YoskOptions";
import "./yoskSteps.css";

export const yoskSteps: AppSteps = {
  screens: {
    [CustomDrillEditStep.ClefChooser]: ClefChooser,
    [CustomDrillEditStep.NoteChooser]: NoteChooser,
    [CustomDrillEditStep.KeySignatureChooser]: KeySignatureChooser,
    [CustomDrillEditStep.Options]: YoskOptions,
  },
  // The starting step is fixed and takes nothing from the drill, so it is the same for a new and
  // an existing one.
  getFirstStep: () => CustomDrillEditStep.ClefChooser,
};
