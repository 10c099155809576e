import type { ComponentType } from "react";
import type { AppId } from "../../../core/AppId";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import type { CustomDrillEditStep } from "../../../training/editor/CustomDrillEditStep";

/** The properties of every step. A step is mounted anew each time it is shown. */
export interface EditorContext {
  readonly app: AppId;
  /** None for a quick custom drill. */
  readonly customProgram?: CustomProgram;
  /** The drill was there before the editor opened: it is stored, or has been played without being saved. */
  readonly isExisting: boolean;
  /** The drill as it is stored. None for a new one, nor for one that has been played without being saved. */
  readonly stored?: CustomDrill;
  /** The working copy, which the steps change in place. A new drill starts as a blank one of the app's first type. */
  readonly customDrill: CustomDrill;
  readonly setCustomDrill: (drill: CustomDrill) => void;
  /** None on the step that the editor opened with: a type step then knows that no type has been chosen yet. */
  readonly previousStep?: CustomDrillEditStep;
  readonly setStep: (step: CustomDrillEditStep) => void;
  /** For Back on the first step of an existing drill. The editor stays open when the drill could not be saved. */
  readonly saveAndLeave: () => void;
  /** For the end of the last step: saves, and goes on to play a drill that is not stored. */
  readonly saveAndFinish: () => void;
  /** Of the header and of accents. Style sheets have it as `--accent`. */
  readonly actionBarColor: string;
  /** Of what is selected. Style sheets have it as `--tint`. */
  readonly secondaryColor: string;
  readonly theme: ThemeMode;
}

/** An app's part of the editor. The host has one of these for each app. */
export interface AppSteps {
  readonly screens: Readonly<Partial<Record<CustomDrillEditStep, ComponentType<EditorContext>>>>;
  /** These lay themselves out, on the whole width of the content. The others are a centred column. */
  readonly fullWidthSteps?: readonly CustomDrillEditStep[];
  /** Returns the step at which the editor opens, for an existing drill or for a new one. */
  getFirstStep(existing: CustomDrill | undefined): CustomDrillEditStep;
}
