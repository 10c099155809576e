import type { LeaderboardNode } from "../../protocol/backendRecords";
import { LeaderboardNodeType } from "../../protocol/LeaderboardNodeType";
import type { App } from "../settings";

const { ClassicMode, EasyMode, ArcadeMode } = LeaderboardNodeType;

/** The modes that have leaderboards, by their `node0`, with the flag by which a school has its own. */
export const boardModes = [
  { app: "zav", name: "easy", node0: EasyMode, schoolFlag: "easy_mode_leaderboards_zav" },
  { app: "zav", name: "classic", node0: ClassicMode, schoolFlag: "classic_mode_leaderboards_zav" },
  { app: "zav", name: "arcade", node0: ArcadeMode, schoolFlag: "arcade_mode_leaderboards_zav" },
  { app: "yosk", name: "arcade", node0: ArcadeMode, schoolFlag: "arcade_mode_leaderboards_yosk" },
  { app: "kiv", name: "arcade", node0: ArcadeMode, schoolFlag: "arcade_mode_leaderboards_kiv" },
] as const;

export type BoardMode = (typeof boardModes)[number];

export interface Board {
  readonly mode: BoardMode;
  /** Its name in the tables, such as "zav/1/2/3/0/1". */
  readonly key: string;
}

/** Nothing when the app has no leaderboards for that mode. */
export function findBoard(
  app: App,
  { node0, node1, node2, node3, scoringVersion }: LeaderboardNode,
): Board | undefined {
  const mode = boardModes.find((mode) => mode.app === app && mode.node0 === node0);
  return mode && { mode, key: [app, node0, node1, node2, node3, scoringVersion].join("/") };
}
