import Dexie, { type Table } from "dexie";
import { databaseNames } from "../../core/build";

/** Stands for one content of a slot, under "<user>-<app>-<slot>-<uid>". */
interface ContentRow {
  id: string;
  /** In milliseconds since 1970. */
  created: number;
}

class CloudDataDatabase extends Dexie {
  /** The records that were received or sent, each as its JSON text. */
  readonly cloudDataTable!: Table<ContentRow & { data: string }, string>;
  /** The contents that the server holds, and that need not be sent again. */
  readonly knownByServerTable!: Table<ContentRow, string>;

  constructor() {
    super(databaseNames.cloudData);
    this.version(1).stores({ cloudDataTable: "id, created", knownByServerTable: "id, created" });
  }
}

let database: CloudDataDatabase | undefined;

export function getCloudDataDatabase(): CloudDataDatabase {
  return (database ??= new CloudDataDatabase());
}
