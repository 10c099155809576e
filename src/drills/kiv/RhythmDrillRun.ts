import type { DrillRun, RunScreen } from "../run/DrillRun";
import type { RhythmDrillState } from "./RhythmDrillState";

/** A run of an imitation, a reading or a dictation, as the screens of all three see it. */
export interface RhythmDrillRun extends DrillRun {
  readonly state: RhythmDrillState;
  /** Whatever sounds has to stop here. */
  onBeforeShowingChangeTempoPopup(): void;
  /** The dialog has been answered, perhaps with the tempo that there was. The configuration has it by now. */
  onTempoChanged?(): void;
  onTempoChangeCancelled?(): void;
}

export interface RhythmRunScreen extends RunScreen {
  /** Closes this run and opens a new one of the same drill. */
  restartDrill(): void;
}
