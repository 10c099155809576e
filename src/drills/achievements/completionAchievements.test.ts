import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { Achievement } from "./Achievement";
import { isChapterConcernedByAchievement } from "./completionAchievements";

const { KIV, YOSK } = AppId;
const { TrebleClefApprentice, TrebleClefMaster, ClassicCocktailMaster, UsualSuspects } = Achievement;

test.each([
  { app: YOSK, level: 1, chapter: 4, id: TrebleClefMaster, isConcerned: true },
  { app: YOSK, level: 1, chapter: 5, id: TrebleClefMaster, isConcerned: false },
  { app: YOSK, level: 2, chapter: 4, id: TrebleClefApprentice, isConcerned: false },
  { app: YOSK, level: 2, chapter: 8, id: ClassicCocktailMaster, isConcerned: true },
  { app: YOSK, level: 2, chapter: 8, id: UsualSuspects, isConcerned: false },
  { app: KIV, level: 1, chapter: 1, id: TrebleClefApprentice, isConcerned: false },
])("$app $level.$chapter counts for $id: $isConcerned", ({ app, level, chapter, id, isConcerned }) => {
  expect(isChapterConcernedByAchievement(app, level, chapter, id)).toBe(isConcerned);
});
