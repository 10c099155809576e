import type { DrillVersions } from "../../protocol/programs";

export interface OutlineDrill extends DrillVersions {
  readonly uid: string;
}

export interface OutlineChapter {
  readonly uid: string;
  readonly drills: readonly OutlineDrill[];
}

/** As much of a program as its leaderboards need. At most one of the two lists has entries. */
export interface Outline {
  readonly hasLeaderboards: boolean;
  readonly chapters: readonly OutlineChapter[];
  readonly drills: readonly OutlineDrill[];
}

export function listDrills({ chapters, drills }: Outline): readonly OutlineDrill[] {
  return [...drills, ...chapters.flatMap((chapter) => chapter.drills)];
}

/** `path` is empty for the whole program, or names a chapter, a drill, or a chapter and one of its drills. */
export function findDrills(outline: Outline, [first, second]: readonly string[]): readonly OutlineDrill[] | undefined {
  if (first === undefined) return listDrills(outline);
  const chapter = outline.chapters.find(({ uid }) => uid === first);
  if (second !== undefined) return chapter && findOne(chapter.drills, second);
  return chapter?.drills ?? findOne(outline.drills, first);
}

function findOne(drills: readonly OutlineDrill[], wanted: string): readonly OutlineDrill[] | undefined {
  const drill = drills.find(({ uid }) => uid === wanted);
  return drill && [drill];
}
