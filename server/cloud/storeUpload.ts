import type { CloudSlotData } from "../../protocol/backendRecords";
import { changeDataOf } from "../accounts/changeDataOf";
import type { Database, Queries } from "../storage/Database";
import { findStatus, type Cloud } from "./cloudStates";

const HOUR_MS = 3_600_000;
/** A device remembers for 720 hours that the server has a content, and sends only its uid. The day is for its clock. */
const CONTENT_KEPT_MS = (720 + 24) * HOUR_MS;
/** A replaced state serves only the devices that were fetching it at that moment. */
const STATE_KEPT_MS = HOUR_MS;
/** The most bytes in a cloud, old contents included. Hundreds of drills on every day of a month stay below it. */
const CLOUD_LIMIT_BYTES = 2 ** 31;

interface Upload {
  readonly device: string;
  /** Every slot of the app, in order. */
  readonly slots: readonly CloudSlotData[];
}

export type UploadOutcome = "stored" | "conflict" | "content missing" | "full" | "deleted";

/** Makes the upload the current state of the cloud, or changes nothing. */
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
    return "stored";
  });
}

const uidsOf = ({ slots }: Upload) => slots.map(({ uid }) => uid);
const before = (now: Date, ageMs: number) => new Date(now.getTime() - ageMs);

/** For which slots of the upload the content is here already, and the size of all that has to be kept. */
async function surveyContents(queries: Queries, { user, app }: Cloud, upload: Upload, now: Date) {
  const [survey] = await queries.query<{ slotsHeld: number[]; keptBytes: number }>(
    `SELECT COALESCE(array_agg(slot) FILTER (WHERE uid = ($3::text[])[slot + 1]), '{}') AS "slotsHeld",
       COALESCE(sum(octet_length(data)) FILTER (WHERE replaced_at IS NULL OR replaced_at >= $4), 0) AS "keptBytes"
     FROM cloud_contents WHERE user_uid = $1 AND app = $2`,
    [user, app, uidsOf(upload), before(now, CONTENT_KEPT_MS)],
  );
  return survey!;
}

async function replaceContents(queries: Queries, { user, app }: Cloud, upload: Upload, now: Date): Promise<void> {
  for (const { slot, uid, data, checksum } of upload.slots) {
    if (data === "") continue;
    await queries.query(
      `INSERT INTO cloud_contents (user_uid, app, slot, uid, data, checksum) VALUES ($1, $2, $3, $4, $5, $6)
       ON CONFLICT (user_uid, app, slot, uid) DO UPDATE SET data = excluded.data, checksum = excluded.checksum`,
      [user, app, slot, uid, data, checksum],
    );
  }
  // Both ways: what the upload leaves out begins to age, and an earlier content that it names is current again.
  await queries.query(
    `UPDATE cloud_contents SET replaced_at = CASE WHEN replaced_at IS NULL THEN $4::timestamptz END
     WHERE user_uid = $1 AND app = $2 AND (replaced_at IS NULL) <> (uid = ($3::text[])[slot + 1])`,
    [user, app, uidsOf(upload), now],
  );
  await queries.query("DELETE FROM cloud_contents WHERE user_uid = $1 AND app = $2 AND replaced_at < $3", [
    user,
    app,
    before(now, CONTENT_KEPT_MS),
  ]);
}

async function replaceState(queries: Queries, { user, app }: Cloud, upload: Upload, syncId: number, now: Date) {
  await queries.query(
    `WITH forgotten AS (DELETE FROM cloud_states WHERE user_uid = $1 AND app = $2 AND replaced_at < $4)
     UPDATE cloud_states SET replaced_at = $3, devices = '{}' WHERE user_uid = $1 AND app = $2 AND replaced_at IS NULL`,
    [user, app, now, before(now, STATE_KEPT_MS)],
  );
  await queries.query("INSERT INTO cloud_states (user_uid, app, sync_id, uids, devices) VALUES ($1, $2, $3, $4, $5)", [
    user,
    app,
    syncId,
    uidsOf(upload),
    [upload.device],
  ]);
}
