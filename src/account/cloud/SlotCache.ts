import type { AppId } from "../../core/AppId";
import type { CloudSlotData } from "../../../protocol/backendRecords";
import { checkCRC } from "../../../protocol/checksum";
import { getCloudDataDatabase } from "./CloudDataDatabase";

/** Only the content that is current in the cloud is ever looked up, and the server has that one at any age. */
const keptMs = 720 * 3_600_000;

type ContentName = Pick<CloudSlotData, "slot" | "uid">;

/** Spares one user's app from moving a content twice. That is all it does, so a failure only makes it forgetful. */
export class SlotCache {
  private readonly database = getCloudDataDatabase();
  private readonly prefix: string;

  constructor(userUid: number, app: AppId) {
    this.prefix = `${userUid}-${app}-`;
  }

  /** Deletes old entries, those of other users and apps too. */
  async purge(): Promise<void> {
    const limit = Date.now() - keptMs;
    await Promise.allSettled(this.database.tables.map((table) => table.where("created").below(limit).delete()));
  }

  async find(name: ContentName): Promise<CloudSlotData | undefined> {
    try {
      const row = await this.database.cloudDataTable.get(this.getCacheId(name));
      const record = row && (JSON.parse(row.data) as CloudSlotData);
      return record && checkCRC(record.data, record.checksum) ? record : undefined;
    } catch {
      return undefined;
    }
  }

  async keep(record: CloudSlotData): Promise<void> {
    const row = { id: this.getCacheId(record), data: JSON.stringify(record), created: Date.now() };
    await this.database.cloudDataTable.put(row).catch(() => {});
  }

  async serverKnowsThisUid(name: ContentName): Promise<boolean> {
    return (await this.database.knownByServerTable.get(this.getCacheId(name)).catch(() => undefined)) !== undefined;
  }

  async markAsKnownByTheServer(names: readonly ContentName[]): Promise<void> {
    const rows = names.map((name) => ({ id: this.getCacheId(name), created: Date.now() }));
    await this.database.knownByServerTable.bulkPut(rows).catch(() => {});
  }

  private getCacheId({ slot, uid }: ContentName): string {
    return `${this.prefix}${slot}-${uid}`;
  }
}
