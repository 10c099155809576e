/*
 * Times four HTTP requests against a freshly filled database and turns their medians into two
 * measurements, each with a goal. `measure` opens the database in a temporary folder, `fillBoards`
 * writes the users and scores in SQL, and `timeRequests` starts a server on that same database and
 * asks it in rounds. Clean-up runs in the reverse order: the server closes first, then the
 * database, then the folder goes.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { APIStatus } from "../../protocol/APIStatus";
import { createToken } from "../../server/accounts/tokens";
import { readSettings } from "../../server/settings";
import type { Database } from "../../server/storage/Database";
import { openDatabase } from "../../server/storage/openDatabase";
import { startServerForTests } from "../../server/startServerForTests";
import { median } from "../median";
import type { Measurement } from "./run";

const ROUNDS = 100;
/**
 * The ids 1 to 1000 stand on both boards. The counts must divide by the 50 results of a page,
 * because the expected page count is `users / 50`: 2000 here and 20 on the small board.
 */
const large = { node: "5/1/0/0/1", users: 100_000 };
const small = { node: "5/2/0/0/1", users: 1000 };
/** On both boards, with the lowest score. */
const lastUser = 1;

/** Leaderboards over HTTP, on the embedded database in a folder of its own. */
export async function measure(): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-bench-"));
  try {
    const settings = readSettings({ LORVAN_DATA_FOLDER: folder });
    const database = await openDatabase(settings, console.error);
    try {
      await fillBoards(database);
      return await timeRequests(database, settings.apiKey);
    } finally {
      // The database keeps its files in the folder, so it closes before the outer block deletes
      // them.
      await database.close();
    }
  } finally {
    rmSync(folder, { recursive: true });
  }
}

async function fillBoards(database: Database): Promise<void> {
  await database.query(
    `INSERT INTO users (uid, email, password_hash, name, leaderboards_zav)
     SELECT uid, uid || '@example.org', '', 'Player ' || uid, TRUE FROM generate_series(1, $1::integer) AS uid`,
    [large.users],
  );
  // Everyone but user 1 gets a score from 2 to 20012: user 2 gets 2 + 15838 = 15840, user 3 gets 2
  // + 23757 % 20011 = 3748. User 1 alone has 1, so their rank on the large board is exactly
  // 100,000.
  for (const { node, users } of [large, small]) {
    // Scores in no order, and many of them equal.
    await database.query(
      `INSERT INTO leaderboard_scores (user_uid, board, score, datetime, is_public)
       SELECT uid, $1, CASE WHEN uid = $3 THEN 1 ELSE 2 + uid * 7919 % 20011 END, uid, TRUE FROM users WHERE uid <= $2`,
      [`zav/${node}`, users, lastUser],
    );
    await database.query("INSERT INTO leaderboard_sizes VALUES ($1, $2)", [`zav/${node}`, users]);
  }
  // As a running server does every few minutes.
  await database.query("VACUUM ANALYZE");
}

async function timeRequests(database: Database, apiKey: string): Promise<Measurement[]> {
  const server = await startServerForTests(database);
  const credentials = `api_key=${apiKey}&user=${lastUser}&authToken=${await createToken(database, lastUser)}`;

  async function timeMs(path: string, expected: string, host = "api.zavelin.localhost"): Promise<number> {
    const startMs = performance.now();
    const { body } = await server.ask(`/v3/${path}?${credentials}&school=0&resultsPerPage=50&page=1`, { host });
    const tookMs = performance.now() - startMs;
    // The clock has stopped by now, so the search costs nothing. A wrong answer ends the whole
    // run, since a quick error would otherwise count as a fast request.
    if (!body.includes(expected)) throw new Error(`${path} answered ${body.slice(0, 200)}`);
    return tookMs;
  }

  // The closing brace makes the match exact: without it, `"totalPages":20` would also be found in
  // an answer of 2000 pages.
  const firstPage = ({ node, users }: typeof large) => timeMs(`leaderboards/${node}`, `"totalPages":${users / 50}}`);
  const rounds: Record<"largePage" | "smallPage" | "rank" | "userData", number>[] = [];
  try {
    // In turns, so that a busy moment of the machine slows all four alike.
    while (rounds.length < ROUNDS) {
      rounds.push({
        smallPage: await firstPage(small),
        largePage: await firstPage(large),
        userData: await timeMs("user/data", `"status":${APIStatus.Success},`, "api.suite.localhost"),
        rank: await timeMs(`leaderboards/rank/${lastUser}/${large.node}`, `"rank":${large.users},`),
      });
    }
  } finally {
    server.close();
  }

  function compare(what: string, ours: keyof (typeof rounds)[0], rival: typeof ours, factor: number): Measurement {
    const [oursMs, rivalMs] = [median(rounds.map((round) => round[ours])), median(rounds.map((round) => round[rival]))];
    const goal = `at most ${factor} times as long`;
    return { what, ours: oursMs, rival: rivalMs, unit: "ms", goal, met: oursMs <= factor * rivalMs };
  }
  return [
    compare("The first page of a leaderboard of 100,000 users, against one of 1,000", "largePage", "smallPage", 3),
    compare("The rank of the last of those users, against their account's data", "rank", "userData", 50),
  ];
}
