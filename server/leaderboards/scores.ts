import { changeDataOf } from "../accounts/changeDataOf";
import type { App } from "../settings";
import type { Database, Queries } from "../storage/Database";
import type { Board } from "./boards";

/** The most leaderboards of one user in one app. Zavelin fills a few hundred for a member of a school. */
export const MOST_BOARDS = 2000;

export interface Score {
  readonly board: Board;
  readonly score: number;
  readonly datetime: number;
}

/**
 * Only a higher score replaces an earlier one. Whoever deletes their scores in the app keeps those on the boards, and a
 * device may send what was played on it before the cloud has brought it the user's better result.
 */
export function storeScores(database: Database, user: number, app: App, scores: readonly Score[]) {
  const best = new Map(scores.toSorted((a, b) => a.score - b.score).map((score) => [score.board.key, score]));
  return changeDataOf(database, user, async (queries) => {
    const [own] = await queries.query<{ isPublic: boolean; boards: string[] }>(
      `SELECT leaderboards_${app} AS "isPublic",
         ARRAY(SELECT board FROM leaderboard_scores WHERE user_uid = $1 AND starts_with(board, $2)) AS boards
       FROM users WHERE uid = $1`,
      [user, `${app}/`],
    );
    const { isPublic, boards } = own!;
    const known = new Set(boards);
    const entered = [...best.keys()].filter((key) => !known.has(key)).slice(0, MOST_BOARDS - known.size);
    const kept = [...boards, ...entered].flatMap((key) => best.get(key) ?? []);
    await queries.query(
      `INSERT INTO leaderboard_scores AS stored (user_uid, is_public, board, score, datetime)
       SELECT $1, $2, * FROM unnest($3::text[], $4::bigint[], $5::bigint[])
       ON CONFLICT (user_uid, board) DO UPDATE SET score = excluded.score, datetime = excluded.datetime
       WHERE excluded.score > stored.score`,
      [user, isPublic, kept.map((one) => one.board.key), kept.map((one) => one.score), kept.map((one) => one.datetime)],
    );
    if (isPublic) await changeSizes(queries, entered, 1);
  });
}

/** Sets whether the user appears on the world leaderboards of an app. Their scores and their place at school stay. */
export function setTakingPart(database: Database, user: number, app: App, takesPart: boolean) {
  return changeDataOf(database, user, async (queries) => {
    // The app comes from the settings, never from the request, and can therefore stand in the statement.
    await queries.query(`UPDATE users SET leaderboards_${app} = $2 WHERE uid = $1`, [user, takesPart]);
    await setPublic(queries, user, `${app}/`, takesPart);
  });
}

/** Comes before a user is deleted: their scores go with them unasked, but the sizes of the boards would not follow. */
export function leaveAllBoards(queries: Queries, user: number): Promise<void> {
  return setPublic(queries, user, "", false);
}

async function setPublic(queries: Queries, user: number, keyStart: string, isPublic: boolean): Promise<void> {
  const changed = await queries.query<{ board: string }>(
    `UPDATE leaderboard_scores SET is_public = $3
     WHERE user_uid = $1 AND starts_with(board, $2) AND is_public <> $3 RETURNING board`,
    [user, keyStart, isPublic],
  );
  const keys = changed.map(({ board }) => board);
  await changeSizes(queries, keys, isPublic ? 1 : -1);
}

/**
 * Every page tells the number of pages, and counting a large board for it would take longer than all the rest.
 * These are the only rows that users share: taken in one order, they cannot make two transactions wait for each other.
 */
async function changeSizes(queries: Queries, keys: readonly string[], change: number): Promise<void> {
  await queries.query(
    `INSERT INTO leaderboard_sizes AS stored SELECT board, $2 FROM unnest($1::text[]) AS board ORDER BY board
     ON CONFLICT (board) DO UPDATE SET size = stored.size + excluded.size`,
    [keys, change],
  );
}
