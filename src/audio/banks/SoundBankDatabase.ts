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
  /** One row: the mark of the generator that has made the files of the other tables. */
  private readonly generatorTable!: Table<{ mark: string }, string>;

  constructor() {
    super(databaseNames.soundBanks);
    this.version(1).stores({ classicSoundBankDataTable: "id", rhythmSoundBankDataTable: "id" });
    this.version(2).stores({ generatorTable: "mark" });
  }

  /** Throws out all files unless this generator has made them. In one step: old files never get the new mark. */
  async keepOnlySoundsOf(mark: string): Promise<void> {
    if (await this.generatorTable.get(mark)) return;
    await this.transaction("readwrite", this.tables, async () => {
      await Promise.all(this.tables.map((table) => table.clear()));
      await this.generatorTable.add({ mark });
    });
  }
}
