import Dexie, { type Table } from "dexie";
import { databaseNames } from "../../core/build";

/** A program under "<app>-customProgram_<uid>", or the results in it under the same with "_scores": enciphered JSON. */
interface ProgramRow {
  id: string;
  data: string;
}

class CustomTrainingDatabase extends Dexie {
  readonly dataTable!: Table<ProgramRow, string>;

  constructor() {
    super(databaseNames.customTraining);
    this.version(1).stores({ dataTable: "id" });
  }
}

let database: CustomTrainingDatabase | undefined;

export function getCustomTrainingDatabase(): CustomTrainingDatabase {
  return (database ??= new CustomTrainingDatabase());
}
