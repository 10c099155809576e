import type { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import type { CustomProgramScores } from "../../drills/custom/CustomProgramScores";

// How far somebody's results take them in a program: the user's own, or those of a member.

/** Adds up the scores of a chapter's drills, or of all in a program. */
export function getTotalScore(drills: readonly CustomProgramDrill[], scores: CustomProgramScores): number {
  return drills.reduce((sum, { uid }) => sum + (scores.getScore(uid)?.score ?? 0), 0);
}

/** The percentage of the chapter's drills that have the stars, rounded down; -1 in a program without progression. */
export function getChapterCompletion(
  program: CustomProgram,
  { drills }: CustomProgramChapter,
  scores: CustomProgramScores,
  stars = program.getRequiredStars(),
): number {
  if (!program.isProgressionEnabled()) return -1;
  const successful = drills.filter(({ uid }) => (scores.getScore(uid)?.stars ?? 0) >= stars);
  return drills.length === 0 ? 0 : Math.floor((successful.length * 100) / drills.length);
}

export function getChapter5StarsCompletion(
  program: CustomProgram,
  chapter: CustomProgramChapter,
  scores: CustomProgramScores,
): number {
  return getChapterCompletion(program, chapter, scores, 5);
}

/** A chapter without drills is never complete, so it locks all that follow. */
export function isChapterUnlocked(
  program: CustomProgram,
  chapter: CustomProgramChapter,
  scores: CustomProgramScores,
): boolean {
  if (!program.isProgressivelyUnlocked()) return true;
  const number = program.getChapterNumber(chapter.uid);
  const before = number > 0 ? program.chapters.slice(0, number - 1) : program.chapters;
  return before.every((earlier) => getChapterCompletion(program, earlier, scores) === 100);
}

/** Counts from 1; 0 when none is locked. */
export function getFirstLockedChapter(program: CustomProgram, scores: CustomProgramScores): number {
  return program.chapters.findIndex((chapter) => !isChapterUnlocked(program, chapter, scores)) + 1;
}
