import { LARGEST_REQUEST_BYTES } from "../../protocol/requests";
import { changeDataOf } from "../accounts/changeDataOf";
import type { App } from "../settings";
import type { Database, Queries } from "../storage/Database";
import { addMember, endMemberships } from "./members";
import { changeProgram, lockProgram, type ProgramOfUser } from "./Membership";
import type { Outline } from "./Outline";
import { isListFull } from "./programList";
import { makeShareCode, readShareCode } from "./shareCodes";

/** The most bytes in the programs that a user has made, in all apps together. */
const MOST_BYTES_OF_CREATOR = 16 * LARGEST_REQUEST_BYTES;

/** A program as its creator has sent it. */
export interface Upload {
  readonly uid: string;
  readonly version: number;
  /** The whole of it, as JSON. The server only hands it on. */
  readonly content: string;
  readonly outline: Outline;
  /** The id of the uploaded picture that it shows. */
  readonly picture: string | null;
}

/** The program as this user is to have it, whatever its creator's device has written about itself. */
export async function findProgram(queries: Queries, { app, program, user }: ProgramOfUser) {
  const [found] = await queries.query<{ content: string }>(
    `SELECT content, creator, share_code AS "shareUID", version AS "syncedVersion",
       scores_sync_id AS "scoresSyncId", scores_reset_id AS "scoresResetId", member_since AS "memberSince"
     FROM program_members JOIN programs USING (app, program_uid) WHERE app = $1 AND program_uid = $2 AND user_uid = $3`,
    [app, program, user],
  );
  if (!found) return undefined;
  const { content, ...known } = found;
  return { ...(JSON.parse(content) as object), ...known };
}

/**
 * A device that has missed the answer sends its program again. It gets the same code, or "withdrawn" when another device
 * has deleted the program meanwhile.
 */
export function createProgram(database: Database, user: number, app: App, upload: Upload) {
  const key = { app, program: upload.uid, user };
  return changeDataOf(database, user, async (queries) => {
    const [claim] = await queries.query<{ creator: number | null }>(
      "SELECT creator FROM program_uids WHERE app = $1 AND program_uid = $2",
      [app, upload.uid],
    );
    if (!claim) return addProgram(queries, key, upload);
    if (claim.creator !== user) return "uid taken";

    await lockProgram(queries, key);
    if ((await storeIfNewer(queries, key, upload)) === "full") return "full";
    const [stored] = await queries.query<{ shareCode: string }>(
      `SELECT share_code AS "shareCode" FROM programs WHERE app = $1 AND program_uid = $2`,
      [app, upload.uid],
    );
    return stored ?? "withdrawn";
  });
}

export function updateProgram(database: Database, user: number, app: App, upload: Upload) {
  return changeProgram(database, { app, program: upload.uid, user }, async (queries, membership) =>
    membership.isCreator ? storeIfNewer(queries, membership, upload) : "not allowed",
  );
}

/** Its creator takes a program from everybody, a member only from their own list. The scores go with it. */
export function deleteOrLeaveProgram(database: Database, key: ProgramOfUser) {
  return changeProgram(database, key, async (queries, { app, program, user, isCreator }) => {
    if (isCreator) await queries.query("DELETE FROM programs WHERE app = $1 AND program_uid = $2", [app, program]);
    else await endMemberships(queries, key, [user]);
    return "done" as const;
  });
}

async function addProgram(queries: Queries, key: ProgramOfUser, { version, content, outline, picture }: Upload) {
  const { app, program, user } = key;
  if (await isListFull(queries, user, app)) return "full";
  if (!(await hasRoom(queries, user, Buffer.byteLength(content)))) return "full";
  const claimed = await queries.query(
    "INSERT INTO program_uids (app, program_uid, creator) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING RETURNING 1",
    [app, program, user],
  );
  if (claimed.length === 0) return "uid taken";
  // Should the code ever be in use already, the request fails as a whole and the device sends it again.
  const shareCode = makeShareCode();
  await queries.query(
    `INSERT INTO programs (app, program_uid, creator, share_code, former_code, version, content, outline, picture)
     VALUES ($1, $2, $3, $4, $5, $6, $7, $8::text::jsonb, $9)`,
    [app, program, user, shareCode, readFormerCode(content), version, content, JSON.stringify(outline), picture],
  );
  await addMember(queries, key);
  return { shareCode };
}

/** The code that a program had before this server was restored from an earlier backup. Its members know no other. */
function readFormerCode(content: string): string | null {
  const { shareUID } = JSON.parse(content) as { shareUID?: unknown };
  return (typeof shareUID === "string" && readShareCode(shareUID)) || null;
}

/** An older edit that arrives late is no failure: its device finds the newer one in the next list. */
async function storeIfNewer(queries: Queries, { app, program, user }: ProgramOfUser, upload: Upload) {
  const { version, content, outline, picture } = upload;
  const [older] = await queries.query<{ bytes: number }>(
    `SELECT octet_length(content) AS bytes FROM programs WHERE app = $1 AND program_uid = $2 AND version < $3`,
    [app, program, version],
  );
  if (!older) return "done";
  if (!(await hasRoom(queries, user, Buffer.byteLength(content) - older.bytes))) return "full";
  await queries.query(
    `UPDATE programs SET version = $3, content = $4, outline = $5::text::jsonb, picture = $6
     WHERE app = $1 AND program_uid = $2`,
    [app, program, version, content, JSON.stringify(outline), picture],
  );
  return "done";
}

/** Whoever has more than the limit, from before there was one, may still change programs that do not grow. */
async function hasRoom(queries: Queries, creator: number, growthBytes: number): Promise<boolean> {
  if (growthBytes <= 0) return true;
  const [kept] = await queries.query<{ bytes: number }>(
    "SELECT COALESCE(sum(octet_length(content)), 0) AS bytes FROM programs WHERE creator = $1",
    [creator],
  );
  return kept!.bytes + growthBytes <= MOST_BYTES_OF_CREATOR;
}
