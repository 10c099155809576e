import type { AppId } from "../../core/AppId";
import { localStoreKey } from "../../core/build";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { decrypt, encrypt } from "../../core/utils/cipher";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramScores } from "../../drills/custom/CustomProgramScores";
import { getCustomTrainingDatabase } from "./CustomTrainingDatabase";

export interface StoredProgram {
  readonly program: CustomProgram;
  readonly scores: CustomProgramScores;
}

const getTable = () => getCustomTrainingDatabase().dataTable;

const getIds = (app: AppId, uid: string) => [`${app}-customProgram_${uid}`, `${app}-customProgram_${uid}_scores`];

/** The uids of all programs that have rows, whether or not a list names them. */
export async function listStoredPrograms(app: AppId): Promise<string[]> {
  const prefix = getIds(app, "")[0]!;
  try {
    const ids = await getTable().where("id").startsWith(prefix).primaryKeys();
    return ids.filter((id) => !id.endsWith("_scores")).map((id) => id.slice(prefix.length));
  } catch (thrownError) {
    ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    return [];
  }
}

/** Undefined when the program is missing or cannot be read. Its rows stay as they are. */
export async function readProgramRows(app: AppId, uid: string): Promise<StoredProgram | undefined> {
  try {
    const [programRow, scoresRow] = await getTable().bulkGet(getIds(app, uid));
    if (!programRow) return undefined;
    const program = CustomProgram.fromJSON(decrypt(programRow.data, localStoreKey), app);
    program.uid = uid;
    const scores = scoresRow && readScores(scoresRow.data);
    // So that the next sync brings back what the server has.
    if (!scores) program.scoresSyncId = CustomProgram.NEED_TO_SYNC;
    return { program, scores: scores ?? new CustomProgramScores() };
  } catch (thrownError) {
    ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    return undefined;
  }
}

function readScores(data: string): CustomProgramScores | undefined {
  try {
    return CustomProgramScores.fromJSON(decrypt(data, localStoreKey));
  } catch (thrownError) {
    ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    return undefined;
  }
}

/** Both rows or neither: the program says whether the server has seen the results. */
export async function writeProgramRows(app: AppId, { program, scores }: StoredProgram): Promise<void> {
  const records = [program, scores];
  const rows = getIds(app, program.uid).map((id, i) => ({
    id,
    data: encrypt(JSON.stringify(records[i]), localStoreKey),
  }));
  await getCustomTrainingDatabase().transaction("rw", getTable(), () => getTable().bulkPut(rows));
}

// Rows that a failure leaves behind do no harm: the next sync deletes the program again, and another user's is not shown.

export async function deleteProgramRows(app: AppId, uid: string): Promise<void> {
  await Promise.allSettled([getTable().bulkDelete(getIds(app, uid))]);
}

export async function deleteAllProgramRows(app: AppId): Promise<void> {
  await Promise.allSettled([getTable().where("id").startsWith(`${app}-`).delete()]);
}
