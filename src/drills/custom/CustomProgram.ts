import type { CustomProgramColor } from "../../core/CustomProgramColor";
import type { CustomProgramChapter } from "./CustomProgramChapter";
import type { CustomProgramDrill } from "./CustomProgramDrill";

/** What the drills ask of the training program that they are played in. */
export interface CustomProgram {
  readonly uid: string;
  readonly withChapters: boolean;
  readonly scoring: boolean;
  readonly color: CustomProgramColor;
  /** Places count from 1; 0: the program has no such chapter. */
  getChapterNumber(uid: string): number;
  /** The place among the drills of a program without chapters. */
  getDrillNumber(uid: string): number;
  getDrillChapter(drillUid: string): CustomProgramChapter | undefined;
  /** What follows a drill, if need be in the next chapter; undefined after the last one. */
  getNextDrill(drillUid: string): CustomProgramDrill | undefined;
  areStarsEnabled(): boolean;
  /** From 2 to 5, or 0 when the program asks for none. */
  getRequiredStars(): number;
  isProgressionEnabled(): boolean;
  isProgressivelyUnlocked(): boolean;
}
