import type { AppDataState } from "../../core/stores/AppDataState";
import { AppId } from "../../core/AppId";
import { Achievement } from "./Achievement";
import { Achievements } from "./Achievements";
import { getChapterKey, getNumberOfDrills } from "../classicNumbering";
import {
  getGlobal5StarsCompletionPercentage,
  getGlobalCompletionPercentage,
  getLevel5StarsCompletionPercentage,
  getLevelCompletionPercentage,
  getLevels5StarsCompletionPercentage,
} from "../progress/classicProgress";
import * as easyProgress from "../progress/easyProgress";
import { getPercentage } from "../progress/percentage";

/** For completing each level, and for all its stars. */
const levelAchievements = [
  [Achievement.Level1Master, Achievement.TooEasy],
  [Achievement.Level2Master, Achievement.GotSomethingHarder],
  [Achievement.Level3Master, Achievement.NopeThatWasStillEasy],
  [Achievement.Level4Master, Achievement.WhereIsTheChallenge],
] as const;

interface ClefAchievements {
  readonly level: number;
  readonly chapters: readonly number[];
  /** For completing the chapters, and for all their stars. */
  readonly ids: readonly [complete: Achievement, perfect: Achievement];
}

/** The chapters of Yoskel by clef. */
const clefAchievements: readonly ClefAchievements[] = [
  { level: 1, chapters: [1, 2, 3, 4], ids: [Achievement.TrebleClefApprentice, Achievement.TrebleClefMaster] },
  { level: 1, chapters: [5, 6, 7], ids: [Achievement.BassClefApprentice, Achievement.BassClefMaster] },
  { level: 1, chapters: [8], ids: [Achievement.LightCocktailApprentice, Achievement.LightCocktailMaster] },
  { level: 2, chapters: [1, 2, 3], ids: [Achievement.AltoClefApprentice, Achievement.AltoClefMaster] },
  { level: 2, chapters: [5, 6, 7], ids: [Achievement.TenorClefApprentice, Achievement.TenorClefMaster] },
  { level: 2, chapters: [4, 8], ids: [Achievement.ClassicCocktailApprentice, Achievement.ClassicCocktailMaster] },
  { level: 3, chapters: [1, 2, 3], ids: [Achievement.SopranoClefApprentice, Achievement.SopranoClefMaster] },
  { level: 3, chapters: [4, 5, 6], ids: [Achievement.MezzosopranoClefApprentice, Achievement.MezzosopranoClefMaster] },
  { level: 3, chapters: [7, 8, 9], ids: [Achievement.BaritoneClefApprentice, Achievement.BaritoneClefMaster] },
  { level: 3, chapters: [10], ids: [Achievement.StrongCocktailApprentice, Achievement.StrongCocktailMaster] },
];

/** Whether the drills of a chapter bring the achievement of a clef nearer. */
export function isChapterConcernedByAchievement(app: AppId, level: number, chapter: number, id: Achievement): boolean {
  const clef = clefAchievements.find(({ ids }) => ids.includes(id));
  return app === AppId.YOSK && clef?.level === level && clef.chapters.includes(chapter);
}

type Steps = readonly [id: Achievement, percentage: number];

function measureLevels(app: AppId, { classicModeState }: AppDataState): Steps[] {
  return levelAchievements.flatMap(([complete, perfect], index): Steps[] => [
    [complete, getLevelCompletionPercentage(app, index + 1, classicModeState)],
    [perfect, getLevel5StarsCompletionPercentage(app, index + 1, classicModeState)],
  ]);
}

function measureClefs({ classicModeState }: AppDataState): Steps[] {
  return clefAchievements.flatMap(({ level, chapters, ids: [complete, perfect] }): Steps[] => {
    let [completion, fiveStarsCompletion, drills] = [0, 0, 0];
    for (const chapter of chapters) {
      const record = classicModeState.chapters[getChapterKey(AppId.YOSK, level, chapter)];
      completion += record?.completion ?? 0;
      fiveStarsCompletion += record?.fiveStarsCompletion ?? 0;
      drills += getNumberOfDrills(AppId.YOSK, level, chapter);
    }
    return [
      [complete, getPercentage(completion, drills)],
      [perfect, getPercentage(fiveStarsCompletion, drills)],
    ];
  });
}

function measure(app: AppId, state: AppDataState): Steps[] {
  const { classicModeState, easyModeState } = state;
  switch (app) {
    case AppId.ZAV:
      return [
        [Achievement.EasyRider, easyProgress.getGlobalCompletionPercentage(easyModeState)],
        [Achievement.ItWasEasyIndeed, easyProgress.getGlobal5StarsCompletionPercentage(easyModeState)],
        ...measureLevels(app, state),
        [Achievement.ZavelinMaster, getGlobalCompletionPercentage(app, classicModeState)],
        [Achievement.Brontovar, getGlobal5StarsCompletionPercentage(app, classicModeState)],
      ];
    case AppId.KIV:
      return [
        ...measureLevels(app, state),
        [Achievement.RhythmApprentice, getGlobalCompletionPercentage(app, classicModeState)],
        [Achievement.RhythmMaster, getGlobal5StarsCompletionPercentage(app, classicModeState)],
      ];
    case AppId.YOSK:
      return [
        ...measureClefs(state),
        [Achievement.ThatsAllINeedToKnow, getLevels5StarsCompletionPercentage(app, 1, classicModeState)],
        [Achievement.UsualSuspects, getLevels5StarsCompletionPercentage(app, 2, classicModeState)],
        [Achievement.OrchestraConductor, getLevels5StarsCompletionPercentage(app, 3, classicModeState)],
      ];
  }
}

/** Brings the achievements whose steps are percentages of completed drills up to date. */
export function updateCompletionAchievements(app: AppId, state: AppDataState, timeSeconds: number): void {
  for (const [id, percentage] of measure(app, state)) {
    Achievements.setAchievementSteps(app, state, id, percentage, timeSeconds);
  }
}
