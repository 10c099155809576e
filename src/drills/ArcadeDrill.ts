import { getAppDataStore } from "../core/stores/AppDataStore";
import { AppId } from "../core/AppId";
import type { DrillStats } from "../core/stores/DrillStats";
import { createModeDrillStats, type ArcadeModeState, type ModeDrillStats } from "../core/stores/modeStates";
import { arcadeDrills } from "./drillTable";
import type { DrillType } from "./DrillType";
import { storeIfBetter } from "./progress/storeIfBetter";

const getCurrentState = (app: AppId): Readonly<ArcadeModeState> => getAppDataStore(app).getState().arcadeModeState;

/** A drill that goes on until a few answers were wrong. It earns points and no stars. */
export class ArcadeDrill {
  static getNumberOfDrills(app: AppId): number {
    return arcadeDrills[app].length;
  }

  static isAValidArcadeDrill(app: AppId, number: number): boolean {
    return arcadeDrills[app][number - 1] !== undefined;
  }

  static getType(app: AppId, number: number): DrillType {
    const type = arcadeDrills[app][number - 1];
    if (!type) throw new Error(`${number} is not a valid arcade drill number`);
    return type;
  }

  // What the user has reached: by now, unless another state of it is given.

  /** The stored result, or one of zeros. */
  static getState(app: AppId, number: number, state = getCurrentState(app)): Readonly<ModeDrillStats> {
    return state.drills[number] ?? createModeDrillStats();
  }

  static getScore(app: AppId, number: number, state?: Readonly<ArcadeModeState>): number {
    return ArcadeDrill.getState(app, number, state).score;
  }

  static getGlobalArcadeScore(app: AppId, state = getCurrentState(app)): number {
    return state.score;
  }

  // When a score last changed, in milliseconds since 1970; 0: never.

  static getScoreLastUpdated(app: AppId, number: number, state?: Readonly<ArcadeModeState>): number {
    return ArcadeDrill.getState(app, number, state).lastUpdated;
  }

  static getGlobalArcadeScoreLastUpdated(app: AppId, state = getCurrentState(app)): number {
    return state.lastUpdated;
  }

  readonly app: AppId;
  /** Counts from 1. */
  readonly number: number;
  readonly type: DrillType;

  /** Throws when there is no such drill. */
  constructor(app: AppId, number: number) {
    this.type = ArcadeDrill.getType(app, number);
    this.app = app;
    this.number = number;
  }

  hasBeenCompletedAtLeastOnce(): boolean {
    return this.number in getCurrentState(this.app).drills;
  }

  /** The stored result, or one of zeros. */
  getState(): Readonly<DrillStats> {
    return { ...ArcadeDrill.getState(this.app, this.number), stars: 0, timeBonus: 0 };
  }

  /** Answers whether the run was better than the one before, and so was stored. */
  storeStatsOnlyIfBetter(previous: Readonly<DrillStats>, stats: Readonly<DrillStats>, nowMs: number): boolean {
    return storeIfBetter(this.app, previous, stats, nowMs, ({ arcadeModeState }) => {
      const { stars: _stars, timeBonus: _timeBonus, ...result } = stats;
      arcadeModeState.drills[this.number] = { ...result, lastUpdated: nowMs };
    });
  }
}
