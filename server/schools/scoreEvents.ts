import { changeDataOf } from "../accounts/changeDataOf";
import type { App } from "../settings";
import type { Database } from "../storage/Database";

/** The most events kept of one user in one app: years of daily practice. Beyond them the earliest go. */
export const MOST_EVENTS = 20_000;

/** One finished drill of a member of a school. */
export interface ScoreEvent {
  readonly section: string;
  readonly customProgramUid: string;
  readonly drill: string;
  readonly score: number;
  readonly stars: number;
  readonly datetime: number;
}

/** Idempotent, because a device that missed the answer sends its list again: no event is stored twice. */
export function storeScoreEvents(database: Database, user: number, app: App, events: readonly ScoreEvent[]) {
  const latest = events.toSorted((a, b) => b.datetime - a.datetime).slice(0, MOST_EVENTS);
  return changeDataOf(database, user, async (queries) => {
    await queries.query(
      `INSERT INTO score_events (user_uid, app, section, program_uid, drill, score, stars, datetime)
       SELECT $1, $2, * FROM json_to_recordset($3::text::json)
         AS (section TEXT, "customProgramUid" TEXT, drill TEXT, score BIGINT, stars INTEGER, datetime BIGINT)
       ON CONFLICT DO NOTHING`,
      [user, app, JSON.stringify(latest)],
    );
    await queries.query(
      `DELETE FROM score_events WHERE user_uid = $1 AND app = $2 AND datetime <= (
         SELECT datetime FROM score_events WHERE user_uid = $1 AND app = $2 ORDER BY datetime DESC OFFSET $3 LIMIT 1
       )`,
      [user, app, MOST_EVENTS],
    );
  });
}
