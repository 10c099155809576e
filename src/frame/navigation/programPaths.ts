import type { AppId } from "../../core/AppId";
import { encodeBase64 } from "../../core/utils/base64";
import { getCustomTrainingPath } from "./getCustomTrainingPath";

/** A program, or what lies below it, such as "edit" or "share". Each piece is one segment, whatever it holds. */
export const getProgramPath = (app: AppId, programUid: string, ...below: readonly string[]): string =>
  getCustomTrainingPath(app, "customprogram", ...[programUid, ...below].map(encodeURIComponent));

const segments = (name: "chapter" | "drill", uid?: string) => (uid ? [name, uid] : []);

/** The drills of a chapter, or without one the program's own screen. */
export const getDrillListPath = (app: AppId, programUid: string, chapterUid?: string): string =>
  getProgramPath(app, programUid, ...segments("chapter", chapterUid));

/** The path at which a drill is played. "new" for its uid, or "edit" below it, lead to the editor. */
export const getProgramDrillPath = (
  app: AppId,
  programUid: string,
  chapterUid: string | undefined,
  drillUid: string,
  ...below: readonly string[]
): string => getProgramPath(app, programUid, ...segments("chapter", chapterUid), "drill", drillUid, ...below);

/** The path to the leaderboard of a whole program, of a chapter or of a drill. */
export const getProgramLeaderboardPath = (
  app: AppId,
  programUid: string,
  chapterUid?: string,
  drillUid?: string,
): string =>
  getProgramPath(app, programUid, "leaderboards", ...segments("chapter", chapterUid), ...segments("drill", drillUid));

export const getMemberResultsPath = (app: AppId, programUid: string, userUid: number, userName: string): string =>
  `${getProgramPath(app, programUid, "leaderboards", "user", String(userUid), "name", encodeBase64(userName))}/`;
