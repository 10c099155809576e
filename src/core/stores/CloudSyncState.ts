import { CloudSyncStatus } from "../CloudSyncStatus";
import { laterThan } from "../utils/laterThan";
import { getUID } from "../utils/uids";
import type { ScoreReset } from "./ScoreReset";

export enum CloudSlotResetType {
  ScoresAndStars = 1,
  Progression = 2,
}

/** A checksum for each row of a list that the user has saved, by uid and in the user's order. */
export type RowChecksums = Readonly<Record<string, number>>;

/** The state of one of the app's slots in the cloud, as this device knows it. */
export interface CloudSlotState {
  /** Names the data last exchanged; empty: the slot must be uploaded. */
  dataUID: string;
  /** The latest resets that were made or followed here; empty: none. */
  lastResetUID: string;
  lastProgressionResetUID: string;
  /** All deletions of scores that were made or followed here. Only the slot of the results has them. */
  scoreResets?: readonly ScoreReset[];
  /** The times of results that the cloud has had, and that lay in the future when this device heard of them. */
  futureResults?: readonly number[];
  /** The saved list that the cloud held when this device last heard of it. Other slots have none. */
  listInCloud?: { readonly lastSave: number; readonly rows: RowChecksums };
  /** The rows of that list as they were sent since, when nobody has heard whether they arrived. */
  sentRows?: RowChecksums;
}

export interface CloudSyncState {
  /** By slot number. A slot is missing until it is first synced or reset. */
  slots: Record<number, CloudSlotState>;
  /** How the last finished sync ended. */
  lastSyncStatus: CloudSyncStatus;
  /** In whole seconds since 1970. */
  lastSuccessfulSync: number;
  /** The latest reset of the tutorials that was made or followed here; empty: none. */
  lastResetDisplayOnceItems: string;
}

export function createCloudSlotState(): CloudSlotState {
  return { dataUID: "", lastResetUID: "", lastProgressionResetUID: "" };
}

export function createCloudSyncState(): CloudSyncState {
  return {
    slots: {},
    lastSyncStatus: CloudSyncStatus.NoSyncInProgress,
    lastSuccessfulSync: 0,
    lastResetDisplayOnceItems: "",
  };
}

/**
 * Names a reset at the moment when the user makes it, so that sending it twice does not carry it out twice. It is later
 * than what the user wants to be rid of, also when that came from a device whose clock is ahead.
 */
export function createResetUID(previous: string, latestMs = 0): string {
  return String(laterThan(Math.max(Number(previous), latestMs * 100), Number(getUID())));
}
