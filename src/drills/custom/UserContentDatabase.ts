import Dexie, { type Table } from "dexie";
import type { AppId } from "../../core/AppId";
import { databaseNames } from "../../core/build";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { startCloudSync } from "../../core/stores/cloudMarks";
import type { SlotNumber } from "../../core/stores/SlotNumber";
import { createQueue } from "../../core/utils/createQueue";

/** A drill or practice that a user has made and saved, as Base64 text under "<app>-<uid>". */
export interface UserContent {
  id: string;
  data: string;
}

class UserContentDatabase extends Dexie {
  readonly quickCustomDrillTable!: Table<UserContent, string>;
  readonly freePracticeTable!: Table<UserContent, string>;

  constructor() {
    super(databaseNames.userContent);
    this.version(1).stores({ quickCustomDrillTable: "id", freePracticeTable: "id" });
  }
}

let database: UserContentDatabase | undefined;

export function getUserContentDatabase(): UserContentDatabase {
  return (database ??= new UserContentDatabase());
}

/**
 * Runs one change of the saved content after the other, each with its rows and its list. A sync that joins two versions of
 * a list is one such change, so what it has read is still there when it writes. A change must not ask for another one.
 */
export const changeUserContent = createQueue();

/**
 * For a list that names a row which is not there. The browser may empty a database that it finds damaged, so the row is
 * lost and not deleted: a sync looks for it in the cloud.
 */
export function askForLostRows(app: AppId, slot: SlotNumber): void {
  getAppDataStore(app).dispatch({ type: "RemoveCloudSyncSlotDataUID", payload: { slot } });
  startCloudSync(app);
}
