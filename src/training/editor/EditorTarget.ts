import type { AppId } from "../../core/AppId";
import type { TextKey } from "../../core/texts/TextKey";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import type { CustomProgram } from "../../drills/custom/CustomProgram";

/** Asks whether a change is worth the scores that it would delete. The text says whose they are. */
export type ConfirmScoreLoss = (textKey: TextKey<"custom_training">) => Promise<boolean>;

/** The drill that the editor works on, and where the result goes. The editor itself knows no list and no store. */
export interface EditorTarget {
  readonly app: AppId;
  /** The drill as it was when the editor opened; none for a new one. The editor changes a copy. */
  readonly original?: CustomDrill;
  /** False for a new drill, and for one that was played but never saved. */
  readonly isStored: boolean;
  /** The program that the drill belongs to. It decides on the colours, and on which common options there are. */
  readonly customProgram?: CustomProgram;
  /** Stores the drill if it has changed and the user agrees to what that costs. Fails when it could not be stored. */
  save(drill: CustomDrill, confirmScoreLoss: ConfirmScoreLoss): Promise<void>;
}
