import type { CloudSlotData } from "../../protocol/backendRecords";
import { LARGEST_REQUEST_BYTES } from "../../protocol/requests";
import { changeDataOf } from "../accounts/changeDataOf";
import type { Database, Queries } from "../storage/Database";
import { findStatus, type Cloud } from "./cloudStates";

/**
 * A replaced state, with its contents, serves only the devices that were fetching it at that moment: one that has heard of
 * a state asks for the contents at once, and gives up after half a minute.
 */
const REPLACED_KEPT_MS = 5 * 60_000;
/** Each upload adds a handful. More at once would keep its user waiting. */
const MOST_CLEARED_AT_ONCE = 100;
/** The most bytes in a cloud, those contents included. */
const CLOUD_LIMIT_BYTES = 16 * LARGEST_REQUEST_BYTES;

interface Upload {
  readonly device: string;
  /** Every slot of the app, in order. */
  readonly slots: readonly CloudSlotData[];
}

export type UploadOutcome = "stored" | "conflict" | "content missing" | "full" | "deleted";

/**
 * Makes the upload the current state of the cloud, or changes nothing. Optimistic locking: a device that has not seen the
 * state before it gets a conflict.
 */
export function storeUpload(
  database: Database,
  cloud: Cloud,
  upload: Upload,
  now: Date,
  limitBytes = CLOUD_LIMIT_BYTES,
): Promise<UploadOutcome> {
  return changeDataOf(database, cloud.user, async (queries) => {
    const status = await findStatus(queries, cloud, upload.device);
    if (status?.needsToBeAcknowledged) return "conflict";

    const { slotsHeld, keptBytes } = await surveyContents(queries, cloud, upload, now);
    if (upload.slots.some(({ slot, data }) => data === "" && !slotsHeld.includes(slot))) return "content missing";
    const newBytes = upload.slots.reduce((sum, { data }) => sum + Buffer.byteLength(data), 0);
    if (keptBytes + newBytes > limitBytes) return "full";

    await replaceContents(queries, cloud, upload, now);
    await replaceState(queries, cloud, upload, (status?.syncId ?? 0) + 1, now);
    await clearReplaced(queries, now);
    return "stored";
  });
}

const uidsOf = ({ slots }: Upload) => slots.map(({ uid }) => uid);

/** When something has to have been replaced to be kept. A later time is that of a clock that was ahead. */
const keptSpan = (now: Date) => [-REPLACED_KEPT_MS, REPLACED_KEPT_MS].map((ms) => new Date(now.getTime() + ms));

/**
 * For which slots of the upload the current content stays, and the size of all that has to be kept. A device has fetched
 * the current state before it uploads, so it names no earlier content without sending it.
 */
async function surveyContents(queries: Queries, { user, app }: Cloud, upload: Upload, now: Date) {
  const [survey] = await queries.query<{ slotsHeld: number[]; keptBytes: number }>(
    `SELECT COALESCE(sum(octet_length(data)), 0) AS "keptBytes",
       COALESCE(
         array_agg(slot) FILTER (WHERE replaced_at IS NULL AND uid = ($3::text[])[slot + 1]), '{}'
       ) AS "slotsHeld"
     FROM cloud_contents
     WHERE user_uid = $1 AND app = $2 AND (replaced_at IS NULL OR replaced_at BETWEEN $4 AND $5)`,
    [user, app, uidsOf(upload), ...keptSpan(now)],
  );
  return survey!;
}

async function replaceContents(queries: Queries, { user, app }: Cloud, upload: Upload, now: Date): Promise<void> {
  for (const { slot, uid, data, checksum } of upload.slots) {
    if (data === "") continue;
    await queries.query(
      `INSERT INTO cloud_contents (user_uid, app, slot, uid, data, checksum) VALUES ($1, $2, $3, $4, $5, $6)
       ON CONFLICT (user_uid, app, slot, uid)
       DO UPDATE SET data = excluded.data, checksum = excluded.checksum, replaced_at = NULL`,
      [user, app, slot, uid, data, checksum],
    );
  }
  await queries.query(
    `UPDATE cloud_contents SET replaced_at = $4
     WHERE user_uid = $1 AND app = $2 AND replaced_at IS NULL AND uid <> ($3::text[])[slot + 1]`,
    [user, app, uidsOf(upload), now],
  );
}

async function replaceState(queries: Queries, { user, app }: Cloud, upload: Upload, syncId: number, now: Date) {
  await queries.query(
    `UPDATE cloud_states SET replaced_at = $3, devices = '{}'
     WHERE user_uid = $1 AND app = $2 AND replaced_at IS NULL`,
    [user, app, now],
  );
  await queries.query("INSERT INTO cloud_states (user_uid, app, sync_id, uids, devices) VALUES ($1, $2, $3, $4, $5)", [
    user,
    app,
    syncId,
    uidsOf(upload),
    [upload.device],
  ]);
}

/** Of all users: one who no longer practises uploads nothing that would clear away their own. */
async function clearReplaced(queries: Queries, now: Date): Promise<void> {
  for (const table of ["cloud_states", "cloud_contents"]) {
    // Rows that another upload is clearing away are not waited for.
    await queries.query(
      `DELETE FROM ${table} WHERE ctid = ANY (ARRAY(
         SELECT ctid FROM ${table} WHERE replaced_at NOT BETWEEN $1 AND $2 LIMIT $3 FOR UPDATE SKIP LOCKED
       ))`,
      [...keptSpan(now), MOST_CLEARED_AT_ONCE],
    );
  }
}
