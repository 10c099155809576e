import { getAppDataStore } from "../core/stores/AppDataStore";
import { AppId } from "../core/AppId";
import type { DrillStats } from "../core/stores/DrillStats";
import * as numbering from "./easyNumbering";
import * as progress from "./progress/easyProgress";
import { unlockResultAchievements } from "./achievements/resultAchievements";
import { storeIfBetter } from "./progress/storeIfBetter";
import type { ZAVDrillType } from "./ZAVDrillType";

/** A drill of Zavelin's easy mode. The rules of its number and of what the user reaches in it lie in files of their own. */
export class EasyDrill implements numbering.EasyPlace {
  readonly app = AppId.ZAV;
  readonly number: number;
  readonly chapter: number;
  readonly drill: number;
  readonly type: ZAVDrillType;

  /** Throws when there is no such drill. */
  constructor(...address: numbering.EasyAddress) {
    const { chapter, drill } = numbering.getPlace(...address);
    this.type = numbering.getType(...address);
    this.number = numbering.getNumber(chapter, drill);
    this.chapter = chapter;
    this.drill = drill;
  }

  /** Undefined after the last drill of the mode. */
  getNextDrill(): EasyDrill | undefined {
    const next = numbering.getNextDrill(this);
    return next && new EasyDrill(next.chapter, next.drill);
  }

  hasBeenCompletedAtLeastOnce(): boolean {
    return this.number in getAppDataStore(AppId.ZAV).getState().easyModeState.drills;
  }

  /** The stored result, or one of zeros. */
  getState(): Readonly<DrillStats> {
    return progress.getState(this.number);
  }

  /** Answers whether the run was better than the one before, and so was stored. */
  storeStatsOnlyIfBetter(previous: Readonly<DrillStats>, stats: Readonly<DrillStats>, nowMs: number): boolean {
    unlockResultAchievements(this, stats, nowMs);
    return storeIfBetter(AppId.ZAV, previous, stats, nowMs, (state) => {
      state.easyModeState.drills[this.number] = { ...stats, lastUpdated: nowMs };
    });
  }
}
