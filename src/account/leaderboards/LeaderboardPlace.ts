import { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import type { User } from "../../core/stores/User";
import { ArcadeDrill } from "../../drills/ArcadeDrill";
import * as classic from "../../drills/classicNumbering";
import * as easy from "../../drills/easyNumbering";

const { ClassicMode, EasyMode, ArcadeMode } = LeaderboardNodeType;

/** Says which leaderboard of an app is meant. */
export interface LeaderboardPlace {
  readonly type: LeaderboardNodeType;
  /** The classic level, the easy chapter or the arcade drill; 0: the whole mode. */
  readonly first: number;
  /** The chapter of a classic level; 0: the whole level. */
  readonly second: number;
}

export interface Leaderboard extends LeaderboardPlace {
  /** Among the members of the user's school, not in the world. */
  readonly school: boolean;
}

type RouteParameters = Readonly<Partial<Record<"level" | "chapter" | "drill", string>>>;

/** Reads a place from the route. Only positive numbers count; one beyond the last leads to the first. */
export function readLeaderboardPlace(app: AppId, type: LeaderboardNodeType, route: RouteParameters): LeaderboardPlace {
  const read = (parameter: string | undefined, last: number) => {
    const number = Number.parseInt(parameter ?? "", 10);
    if (number > last) return 1;
    return number > 0 ? number : 0;
  };
  switch (type) {
    case ArcadeMode:
      return { type, first: read(route.drill, ArcadeDrill.getNumberOfDrills(app)), second: 0 };
    case EasyMode:
      return { type, first: read(route.chapter, easy.getNumberOfChapters()), second: 0 };
    case ClassicMode: {
      const level = read(route.level, classic.getNumberOfLevels(app));
      return { type, first: level, second: level && read(route.chapter, classic.getNumberOfChapters(app, level)) };
    }
  }
}

/** Whether the user's school has leaderboards of its own in a mode. */
export function hasSchoolLeaderboards(user: User, app: AppId, type: LeaderboardNodeType): boolean {
  if (!user.schoolUid) return false;
  if (type === EasyMode) return user.easyModeSchoolLeaderboardsZav;
  if (type === ClassicMode) return user.classicModeSchoolLeaderboardsZav;
  return {
    [AppId.ZAV]: user.arcadeModeSchoolLeaderboardsZav,
    [AppId.YOSK]: user.arcadeModeSchoolLeaderboardsYosk,
    [AppId.KIV]: user.arcadeModeSchoolLeaderboardsKiv,
  }[app];
}
