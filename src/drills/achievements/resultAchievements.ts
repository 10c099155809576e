import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import type { DrillStats } from "../../core/stores/DrillStats";
import { KIVDrillType } from "../../core/KIVDrillType";
import { changeProgress } from "../progress/changeProgress";
import { isADictationDrill } from "../rhythm/rhythmDrillTypes";
import { Achievement } from "./Achievement";
import { Achievements } from "./Achievements";
import type { DrillType } from "../DrillType";

interface PlayedDrill {
  readonly app: AppId;
  readonly type: DrillType;
}

/**
 * Unlocks what a classic or easy run earns by itself. It need not be the best one: a slow run without a mistake may have
 * fewer points than a fast one with some.
 */
export function unlockResultAchievements(drill: PlayedDrill, run: Readonly<DrillStats>, nowMs: number): void {
  if (run.score <= 0) return;
  const { app } = drill;
  changeProgress(app, "UpdateAchievementsData", (state) => {
    for (const [id, isEarned] of judge(drill, run)) {
      if (isEarned) Achievements.unlockAchievement(state, id, Math.round(nowMs / 1000));
    }
  });
}

function judge({ app, type }: PlayedDrill, run: Readonly<DrillStats>): [Achievement, boolean][] {
  const { stars, timeBonus, averageResponseTime } = run;
  const isPerfect = run.numberOfCorrectQuestions === run.numberOfQuestions;
  if (app !== AppId.KIV) {
    return [
      [Achievement.EveryJourneyHasABeginning, true],
      [Achievement.ToErrIsHumanImNot, isPerfect],
      [Achievement.Pistrello, timeBonus >= (app === AppId.ZAV ? 2000 : 1200)],
    ];
  }
  const isDictation = isADictationDrill(type as KIVDrillType);
  return [
    [Achievement.EveryJourneyHasABeginning, true],
    [Achievement.AcrobatReader, isPerfect && type === KIVDrillType.RhythmReading],
    [Achievement.TownScribe, isPerfect && isDictation],
    [Achievement.IHearVoices, isPerfect && type === KIVDrillType.TwoVoiceRhythmReading],
    [Achievement.SwissClock, !isDictation && averageResponseTime <= 60],
    [Achievement.Pistrello, isDictation && stars >= AppConfig[app].requiredStars && averageResponseTime <= 2000],
  ];
}
