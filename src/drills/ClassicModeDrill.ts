import { getAppDataStore } from "../core/stores/AppDataStore";
import type { AppId } from "../core/AppId";
import type { DrillStats } from "../core/stores/DrillStats";
import * as numbering from "./classicNumbering";
import * as progress from "./progress/classicProgress";
import type { DrillType } from "./DrillType";
import { unlockResultAchievements } from "./achievements/resultAchievements";
import { storeIfBetter } from "./progress/storeIfBetter";

/** A drill of the classic levels. The rules of its number and of what the user reaches in it lie in files of their own. */
export class ClassicModeDrill implements numbering.ClassicPlace {
  readonly app: AppId;
  readonly number: number;
  readonly level: number;
  readonly chapter: number;
  readonly drill: number;
  readonly type: DrillType;

  /** Throws when there is no such drill. */
  constructor(app: AppId, ...address: numbering.ClassicAddress) {
    const { level, chapter, drill } = numbering.getPlaceOfAddress(app, address);
    this.type = numbering.getType(app, ...address);
    this.app = app;
    this.number = numbering.getNumber(app, level, chapter, drill);
    this.level = level;
    this.chapter = chapter;
    this.drill = drill;
  }

  /** Undefined after the last drill of the app. */
  getNextDrill(): ClassicModeDrill | undefined {
    const next = numbering.getNextDrill(this.app, this);
    return next && new ClassicModeDrill(this.app, next.level, next.chapter, next.drill);
  }

  hasBeenCompletedAtLeastOnce(): boolean {
    return this.number in getAppDataStore(this.app).getState().classicModeState.drills;
  }

  /** The stored result, or one of zeros. */
  getState(): Readonly<DrillStats> {
    return progress.getState(this.app, this.number);
  }

  /** Answers whether the run was better than the one before, and so was stored. */
  storeStatsOnlyIfBetter(previous: Readonly<DrillStats>, stats: Readonly<DrillStats>, nowMs: number): boolean {
    unlockResultAchievements(this, stats, nowMs);
    return storeIfBetter(this.app, previous, stats, nowMs, (state) => {
      state.classicModeState.drills[this.number] = { ...stats, lastUpdated: nowMs };
    });
  }
}
