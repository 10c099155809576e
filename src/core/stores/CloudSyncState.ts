import { CloudSyncStatus } from "../CloudSyncStatus";

export enum CloudSlotResetType {
  ScoresAndStars = 1,
  Progression = 2,
}

/** What the app knows of one of its slots in the cloud. */
export interface CloudSlotState {
  /** Names the data last exchanged; empty: the slot must be uploaded. */
  dataUID: string;
  /** A reset that the other devices have not been told of yet; 0: none. */
  mustReset: CloudSlotResetType | 0;
  lastResetUID: string;
  lastProgressionResetUID: string;
}

export interface CloudSyncState {
  /** By slot number. A slot is missing until it is first written. */
  slots: Record<number, CloudSlotState>;
  /** How the last finished sync ended. */
  lastSyncStatus: CloudSyncStatus;
  /** In whole seconds since 1970. */
  lastSuccessfulSync: number;
  /** The display-once flags were reset here, and the other devices have not been told yet. */
  mustResetDisplayOnceItems: boolean;
  lastResetDisplayOnceItems: string;
}

export function createCloudSlotState(): CloudSlotState {
  return { dataUID: "", mustReset: 0, lastResetUID: "", lastProgressionResetUID: "" };
}

export function createCloudSyncState(): CloudSyncState {
  return {
    slots: {},
    lastSyncStatus: CloudSyncStatus.NoSyncInProgress,
    lastSuccessfulSync: 0,
    mustResetDisplayOnceItems: false,
    lastResetDisplayOnceItems: "",
  };
}
