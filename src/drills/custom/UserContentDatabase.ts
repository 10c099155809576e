import Dexie, { type Table } from "dexie";
import { databaseNames } from "../../core/build";

/** What a user has made and saved, as Base64 text under "<app>-<uid>". */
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
