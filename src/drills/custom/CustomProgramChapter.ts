/** What the drills ask of the chapter of a training program that they stand in. */
export interface CustomProgramChapter {
  readonly uid: string;
  /** The place in the chapter, from 1; 0: the chapter has no such drill. */
  getDrillNumber(uid: string): number;
}
