import type { RouteObject } from "react-router";
import { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import { Leaderboard } from "./Leaderboard";
import { Leaderboards } from "./Leaderboards";

const { ClassicMode, EasyMode, ArcadeMode } = LeaderboardNodeType;

export function leaderboardRoutes(app: AppId): RouteObject[] {
  const board = (path: string, type: LeaderboardNodeType) => ({ path, element: <Leaderboard app={app} type={type} /> });
  const boardsOfTheEar = [
    board("leaderboards/classic/:level?/:chapter?", ClassicMode),
    board("leaderboards/easy/:chapter?", EasyMode),
  ];
  return [
    { path: "leaderboards", element: <Leaderboards app={app} /> },
    board("leaderboards/arcade/:drill?", ArcadeMode),
    ...(app === AppId.ZAV ? boardsOfTheEar : []),
  ];
}
