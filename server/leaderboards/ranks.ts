import type { Queries } from "../storage/Database";
import type { Board } from "./boards";

/** A board as somebody looks at it: with all who take part, or with the members of one school. */
export interface BoardView {
  readonly board: Board;
  readonly school?: string;
}

export interface Ranking {
  readonly rank: number;
  readonly userName: string;
  readonly avatar: string | null;
  readonly score: number;
}

/** No two users share a rank: of equal scores the earlier one is the better. */
const BEST_FIRST = "score DESC, datetime, user_uid";

/** `page` counts from 1. Nothing when the board is empty or ends before that page. */
export async function findPage(queries: Queries, view: BoardView, pageSize: number, page: number) {
  const { scores, size, values } = selectScores(view, "$3", "$4");
  const skipped = (page - 1) * pageSize;
  const rows = await queries.query<Omit<Ranking, "rank"> & { size: number }>(
    `SELECT name AS "userName", avatars.id AS avatar, score, (${size}) AS size
     FROM (${scores} ORDER BY ${BEST_FIRST} LIMIT $1 OFFSET $2) AS page
       JOIN users ON users.uid = page.user_uid LEFT JOIN avatars USING (user_uid)
     ORDER BY ${BEST_FIRST}`,
    [pageSize, skipped, ...values],
  );
  if (!rows[0]) return undefined;
  const rankings = rows.map((row, index): Ranking => ({ ...row, rank: skipped + index + 1 }));
  return { rankings, totalPages: Math.ceil(rows[0].size / pageSize) };
}

/** Nothing when the user is not on the board. */
export async function findRank(queries: Queries, view: BoardView, user: number): Promise<Ranking | undefined> {
  const { scores, values } = selectScores(view, "$2", "$3");
  // Two counts, because each is one stretch of the index. Joined by OR they would be a test of every row.
  const [ranking] = await queries.query<Ranking>(
    `SELECT name AS "userName", avatars.id AS avatar, score, 1
       + (SELECT count(*) FROM (${scores}) AS other WHERE score > own.score)
       + (SELECT count(*) FROM (${scores}) AS other
          WHERE score = own.score AND (datetime, user_uid) < (own.datetime, own.user_uid)) AS rank
     FROM (${scores}) AS own JOIN users ON users.uid = own.user_uid LEFT JOIN avatars USING (user_uid)
     WHERE user_uid = $1`,
    [user, ...values],
  );
  return ranking;
}

/** The statements for the scores of a view and for their number; `values` go to the two placeholders that are given. */
function selectScores({ board, school }: BoardView, boardPlace: string, schoolPlace: string) {
  const onBoard = `SELECT user_uid, score, datetime FROM leaderboard_scores WHERE board = ${boardPlace}`;
  if (school === undefined) {
    const size = `SELECT size FROM leaderboard_sizes WHERE board = ${boardPlace}`;
    return { scores: `${onBoard} AND is_public`, size, values: [board.key] };
  }
  const scores = `${onBoard} AND user_uid IN (SELECT uid FROM users WHERE school_uid = ${schoolPlace})`;
  return { scores, size: `SELECT count(*) FROM (${scores}) AS members`, values: [board.key, school] };
}
