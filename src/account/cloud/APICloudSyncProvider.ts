import type { AppId } from "../../core/AppId";
import { CloudSyncStatus } from "../../core/CloudSyncStatus";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { Log } from "../../core/errors/Log";
import { DataStore } from "../../core/stores/DataStore";
import type { User } from "../../core/stores/User";
import { encodeBase64 } from "../../core/utils/base64";
import { APIStatus } from "../../../protocol/APIStatus";
import type { CloudSlotData, CloudSyncServerStatus } from "../../../protocol/backendRecords";
import { checkCRC, getCRC } from "../../../protocol/checksum";
import { dataOf } from "../api/APIAnswer";
import { APIClient } from "../api/APIClient";
import { decipherSlot, encipherSlot, readText, type CloudSlot } from "./CloudSlot";
import { SlotCache } from "./SlotCache";

/** By slot number. */
export type CloudData = ReadonlyMap<number, CloudSlot>;

type FetchResult =
  | { readonly status: CloudSyncStatus.Success; readonly cloudData: CloudData }
  | { readonly status: CloudSyncStatus.NoData | CloudSyncStatus.Error };

export type UploadResult = CloudSyncStatus.Success | CloudSyncStatus.Conflict | CloudSyncStatus.Error;

/** Moves the slots of one app to and from the server during one sync, whatever they hold. It never throws. */
export class APICloudSyncProvider {
  // A sign-out waits for the end of the sync, so the user stays the same.
  private readonly owner: { readonly user: User; readonly app: AppId };
  private readonly deviceId = DataStore.getState().deviceId;
  private readonly cache: SlotCache;

  constructor(app: AppId) {
    const { user } = DataStore.getState();
    this.owner = { user, app };
    this.cache = new SlotCache(user.uid, app);
    void this.cache.purge();
  }

  async fetchCloudData(): Promise<FetchResult> {
    try {
      const answer = await APIClient.getCloudSyncStatus(encodeBase64(this.deviceId), this.owner);
      if (answer.status === APIStatus.DataNotFound) return { status: CloudSyncStatus.NoData };
      const status = dataOf(answer);
      await this.cache.markAsKnownByTheServer(status.uids);
      const cloudData = await this.getDataFromStatus(status);
      await this.acknowledgeSyncIdIfNeeded(status);
      return { status: CloudSyncStatus.Success, cloudData };
    } catch {
      return { status: CloudSyncStatus.Error };
    }
  }

  /** `localData` holds every slot of the app, in order. */
  async uploadDataToTheCloud(localData: readonly CloudSlot[]): Promise<UploadResult> {
    try {
      const records = await Promise.all(localData.map((content, slot) => this.createRecord(slot, content)));
      const { owner, deviceId } = this;
      const { status } = await APIClient.postCloudSyncData(records, { datetime: Date.now(), deviceId }, owner);
      if (status === APIStatus.Success) return CloudSyncStatus.Success;
      return status === APIStatus.Conflict ? CloudSyncStatus.Conflict : CloudSyncStatus.Error;
    } catch {
      return CloudSyncStatus.Error;
    }
  }

  private async getDataFromStatus({ syncId, uids }: CloudSyncServerStatus): Promise<CloudData> {
    const cloudData = new Map<number, CloudSlot>();
    for (const name of uids) {
      const record = await this.cache.find(name);
      if (record) cloudData.set(name.slot, this.decipher(record));
    }
    const missing = uids.map(({ slot }) => slot).filter((slot) => !cloudData.has(slot));
    if (missing.length === 0) return cloudData;

    for (const record of dataOf(await APIClient.getCloudSyncData(syncId, missing, this.owner))) {
      this.verify(record);
      cloudData.set(record.slot, this.decipher(record));
      // Only now: a record that cannot be read would stop every sync for as long as it is kept.
      await this.cache.keep(record);
    }
    // Taken for a slot that the cloud does not have, it would be overwritten.
    if (!missing.every((slot) => cloudData.has(slot))) throw new Error("The server has left a slot out");
    return cloudData;
  }

  private verify(record: CloudSlotData): void {
    if (checkCRC(record.data, record.checksum)) return;
    const thrownError = new Error(`Slot data CRC checksum error. ${this.describe(record)}`);
    ErrorHandler.onError({ type: ErrorType.CloudSyncCRCError, fatal: false, thrownError });
    throw thrownError;
  }

  private decipher(record: CloudSlotData): CloudSlot {
    try {
      return decipherSlot(record.data);
    } catch (thrownError) {
      Log.E(`APICloudSyncProvider: Cannot decrypt cloud sync data into JSON. ${this.describe(record)}`);
      ErrorHandler.onError({ type: ErrorType.CloudSyncDecryptionError, fatal: false, thrownError });
      throw thrownError;
    }
  }

  /** Tells the server that this device has seen what the cloud holds, and so may replace it. */
  private async acknowledgeSyncIdIfNeeded({ syncId, needsToBeAcknowledged }: CloudSyncServerStatus): Promise<void> {
    if (needsToBeAcknowledged) dataOf(await APIClient.acknowledgeCloudSyncId(syncId, this.deviceId, this.owner));
  }

  private async createRecord(slot: number, content: CloudSlot): Promise<CloudSlotData> {
    const name = { slot, uid: readText(content, "dataUID") };
    if (await this.cache.serverKnowsThisUid(name)) return { ...name, data: "", checksum: 0 };
    const data = encipherSlot(content);
    const record = { ...name, data, checksum: getCRC(data) };
    await this.cache.keep(record);
    return record;
  }

  private describe({ slot, uid }: CloudSlotData): string {
    return `User: ${this.owner.user.uid}, slot: ${slot}, UID: ${uid}, App: ${this.owner.app}`;
  }
}
