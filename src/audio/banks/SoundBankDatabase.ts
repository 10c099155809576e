import Dexie, { type Table } from "dexie";
import { databaseNames } from "../../core/build";

/** A sound file as it was downloaded. */
export interface SoundBankData {
  id: string;
  data: Blob;
}

export class SoundBankDatabase extends Dexie {
  readonly classicSoundBankDataTable!: Table<SoundBankData, string>;
  readonly rhythmSoundBankDataTable!: Table<SoundBankData, string>;

  constructor() {
    super(databaseNames.soundBanks);
    this.version(1).stores({ classicSoundBankDataTable: "id", rhythmSoundBankDataTable: "id" });
  }
}
