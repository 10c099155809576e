import type { CustomProgramScore, CustomProgramScoreMap, MemberResult } from "../../protocol/backendRecords";
import { isCurrentResult } from "../../protocol/programs";
import type { Database, Queries } from "../storage/Database";
import { changeProgram, type ProgramOfUser } from "./Membership";
import type { OutlineDrill } from "./Outline";

/** All that one device knows of its user's results in a program. */
interface ScoresUpload {
  readonly scores: CustomProgramScoreMap;
  readonly syncId: number;
  readonly resetId: number;
}

/** As they were stored, outdated ones too: the user's devices merge and clean them. */
export async function findScores(queries: Queries, { app, program, user }: ProgramOfUser) {
  const rows = await queries.query<{ drill: string; record: CustomProgramScore }>(
    "SELECT drill, record FROM program_scores WHERE app = $1 AND program_uid = $2 AND user_uid = $3",
    [app, program, user],
  );
  return Object.fromEntries(rows.map(({ drill, record }) => [drill, record]));
}

/**
 * Only results in these drills as they are now: a member who is away has not cleaned theirs since the last change. A
 * result may also be newer than its drill, if an older suite has brought an earlier state of that one back.
 */
export async function findCurrentScores(queries: Queries, key: ProgramOfUser, drills: readonly OutlineDrill[]) {
  const current = new Map(drills.map((drill) => [drill.uid, drill]));
  const isCurrent = ([uid, result]: [string, CustomProgramScore]) => {
    const drill = current.get(uid);
    return drill !== undefined && isCurrentResult(result, drill);
  };
  return Object.fromEntries(Object.entries(await findScores(queries, key)).filter(isCurrent));
}

/** Replaces what was there. A device whose upload is overwritten sees another `syncId`, merges, and sends again. */
export function storeScores(database: Database, key: ProgramOfUser, { scores, syncId, resetId }: ScoresUpload) {
  return changeProgram(database, key, async (queries, { app, program, user }) => {
    const member = [app, program, user];
    await queries.query(
      `UPDATE program_members SET scores_sync_id = $4, scores_reset_id = $5
       WHERE app = $1 AND program_uid = $2 AND user_uid = $3`,
      [...member, syncId, resetId],
    );
    await queries.query("DELETE FROM program_scores WHERE app = $1 AND program_uid = $2 AND user_uid = $3", member);
    await queries.query(
      `INSERT INTO program_scores (app, program_uid, user_uid, drill, record, scoring_version, score, stars, datetime)
       SELECT $1, $2, $3, key, value, "scoringVersion", score, stars, datetime
       FROM json_each($4::text::json),
         json_to_record(value) AS ("scoringVersion" BIGINT, score BIGINT, stars INTEGER, datetime BIGINT)`,
      [...member, JSON.stringify(scores)],
    );
    return "done" as const;
  });
}

/** The sums of everybody who has a current result in one of the drills. Of equal ones the earlier stands first. */
export function rankMembers(
  queries: Queries,
  { app, program }: ProgramOfUser,
  drills: readonly OutlineDrill[],
): Promise<MemberResult[]> {
  return queries.query(
    `SELECT user_uid AS "userUID", name AS "userName", stars, score
     FROM (
       SELECT user_uid, sum(stars) AS stars, sum(score)::bigint AS score, max(datetime) AS reached
       FROM program_scores JOIN unnest($3::text[], $4::bigint[], $5::bigint[]) AS current (drill, since, late) USING (drill)
       WHERE app = $1 AND program_uid = $2 AND (scoring_version >= since OR (late = since AND datetime > since))
       GROUP BY user_uid
     ) AS sums JOIN users ON uid = user_uid
     ORDER BY score DESC, stars DESC, reached, user_uid`,
    [
      app,
      program,
      drills.map(({ uid }) => uid),
      drills.map(({ scoringVersion }) => scoringVersion),
      drills.map(({ lateVersion }) => lateVersion ?? null),
    ],
  );
}
