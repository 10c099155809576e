export enum ClipBoardSourceType {
  CustomProgramDrills = 0,
  CustomProgramChapters = 1,
  QuickCustomDrills = 2,
}

/** The drills or chapters that were last cut or copied in an app's custom training. */
export interface CustomProgramsClipBoard {
  readonly sourceType: ClipBoardSourceType;
  /** In the order in which they were selected. */
  readonly uids: readonly string[];
  readonly isACut: boolean;
  /** Null for quick custom drills. */
  readonly customProgramUID: string | null;
  /** Null unless drills were taken from a chapter. */
  readonly customProgramChapterUID: string | null;
}
