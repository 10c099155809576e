import type { CloudSlotData, CloudSyncServerStatus } from "../../protocol/backendRecords";
import type { App } from "../settings";
import type { Queries } from "../storage/Database";

/** Each user has a cloud for each app. */
export interface Cloud {
  readonly user: number;
  readonly app: App;
}

/** Beyond these the earliest is forgotten, and is asked to acknowledge again. */
const MOST_DEVICES = 1000;

/** Finds the state after the last accepted upload; nothing before the first. */
export async function findStatus(
  queries: Queries,
  { user, app }: Cloud,
  device: string,
): Promise<CloudSyncServerStatus | undefined> {
  const [state] = await queries.query<{ syncId: number; uids: string[]; isAcknowledged: boolean }>(
    `SELECT sync_id AS "syncId", uids, $3 = ANY (devices) AS "isAcknowledged"
     FROM cloud_states WHERE user_uid = $1 AND app = $2 AND replaced_at IS NULL`,
    [user, app, device],
  );
  if (!state) return undefined;
  return {
    syncId: state.syncId,
    uids: state.uids.map((uid, slot) => ({ slot, uid })),
    needsToBeAcknowledged: !state.isAcknowledged,
  };
}

/**
 * The slots as they were at `syncId`, even when an upload has come since: the device joins them with slots of that
 * state which it has kept, and must not merge halves of two states. Empty when the state is not known.
 */
export function findSlots(
  queries: Queries,
  { user, app }: Cloud,
  syncId: number,
  slots: readonly number[],
): Promise<CloudSlotData[]> {
  return queries.query(
    `SELECT slot, uid, data, checksum FROM cloud_states JOIN cloud_contents USING (user_uid, app)
     WHERE user_uid = $1 AND app = $2 AND sync_id = $3 AND slot = ANY ($4::integer[]) AND uid = uids[slot + 1]
     ORDER BY slot`,
    [user, app, syncId, slots],
  );
}

/** The device has seen this state and may replace it. That counts for nothing when it is no longer the current one. */
export async function acknowledge(queries: Queries, { user, app }: Cloud, syncId: number, device: string) {
  await queries.query(
    `UPDATE cloud_states SET devices = (array_prepend($4, devices))[:${MOST_DEVICES}]
     WHERE user_uid = $1 AND app = $2 AND sync_id = $3 AND replaced_at IS NULL AND $4 <> ALL (devices)`,
    [user, app, syncId, device],
  );
}
