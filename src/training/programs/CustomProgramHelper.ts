import { QUICK_CUSTOM_DRILLS_UID } from "../../../protocol/programs";
import type { AppId } from "../../core/AppId";
import { debugLogging } from "../../core/build";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { Log } from "../../core/errors/Log";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { programsShouldBeSent } from "../../core/stores/syncMarks";
import { TransientStore } from "../../core/stores/TransientStore";
import { createQueue } from "../../core/utils/createQueue";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramScores } from "../../drills/custom/CustomProgramScores";
import { drawUid } from "./drawUid";
import { makeVersion } from "./makeVersion";
import {
  deleteAllProgramRows,
  deleteProgramRows,
  listStoredPrograms,
  readProgramRows,
  writeProgramRows,
  type StoredProgram,
} from "./programRows";

/**
 * The training programs of one app, the user's results in them and their order. Memory changes at once, and screens hear
 * of it; the database follows, one write after the other. A write never fails: it answers whether it worked, has told
 * the user if not, and is tried again with the next one.
 */
export class CustomProgramHelper {
  readonly app: AppId;
  private held = new Map<string, StoredProgram>();
  private order = completeOrder([]);
  /** The programs whose rows are behind the memory. */
  private readonly unwritten = new Set<string>();
  private readonly inTurn = createQueue();
  private reading: Promise<void>;

  /** Starts to read what is stored. */
  constructor(app: AppId) {
    this.app = app;
    this.reading = this.readAllData();
  }

  /** Until then the store knows the order, but no program. */
  whenRead(): Promise<void> {
    return this.reading;
  }

  /** Also one that is marked for deletion. */
  getCustomProgram(uid: string): CustomProgram | undefined {
    return this.held.get(uid)?.program;
  }

  /** One that the user has neither deleted nor left. */
  getAvailableProgram(uid: string): CustomProgram | undefined {
    const program = this.getCustomProgram(uid);
    return program?.isMarkedForDeletion() ? undefined : program;
  }

  /** One that the user may change: an available one of their own. */
  getEditableProgram(uid: string): CustomProgram | undefined {
    const program = this.getAvailableProgram(uid);
    return program && isOwn(program) ? program : undefined;
  }

  /** The store's own record; an empty one for a program that it does not hold. */
  getScores(programUid: string): CustomProgramScores {
    return this.held.get(programUid)?.scores ?? new CustomProgramScores();
  }

  /** All uids in their order, with `QUICK_CUSTOM_DRILLS_UID`, marked programs, and those whose rows were lost. */
  getCustomProgramUIDs(): readonly string[] {
    return this.order;
  }

  /** For a new program. */
  getUID(): string {
    return drawUid(this.order);
  }

  // What the user does. The next sync sends it

  /** Puts a new program of the user at the end of the list. It gets its uid at once. */
  createProgram(program: CustomProgram): Promise<boolean> {
    program.uid = this.getUID();
    program.creator = DataStore.getState().user.uid;
    makeVersion(this.app, program, () => {});
    this.markForSync();
    return this.putProgram(program);
  }

  /**
   * Runs `change` at once and renews the version. Answers false, and does nothing, unless the program is editable. `seen`
   * is the program that the user has decided by, if a sync may have replaced it since.
   */
  changeProgram(uid: string, change: (program: CustomProgram) => void, seen?: CustomProgram): Promise<boolean> {
    const program = this.getEditableProgram(uid);
    if (!program) return Promise.resolve(false);
    makeVersion(this.app, program, change, seen);
    this.markForSync();
    return this.writeCustomProgramData(uid);
  }

  /** Deletes or leaves a program: it is hidden from now on, and the sync removes it. */
  markForDeletion(uid: string): Promise<boolean> {
    this.getCustomProgram(uid)?.markForDeletion();
    this.markForSync();
    return this.writeCustomProgramData(uid);
  }

  /** Puts a card in the place that another has now. By uids, because the home does not show the whole list. */
  moveProgram(uid: string, toPlaceOf: string): void {
    const from = this.order.indexOf(uid);
    const to = this.order.indexOf(toPlaceOf);
    if (from < 0 || to < 0 || from === to) return;
    this.setCustomProgramUIDs(this.order.toSpliced(from, 1).toSpliced(to, 0, uid));
    this.markForSync();
  }

  markForSync(): void {
    programsShouldBeSent(this.app);
  }

  // What the sync does

  /** Adds a program, at the end unless the order has it, or replaces the one with its uid. The results stay. */
  putProgram(program: CustomProgram): Promise<boolean> {
    const { uid } = program;
    this.held.set(uid, { program, scores: this.getScores(uid) });
    if (!this.order.includes(uid)) this.setCustomProgramUIDs([...this.order, uid]);
    return this.writeCustomProgramData(uid);
  }

  /** Programs that are held and that `uids` lacks go to the end: unlisted, they would never be read again. */
  setCustomProgramUIDs(uids: readonly string[]): void {
    this.order = completeOrder([...uids, ...this.held.keys()]);
    getAppDataStore(this.app).dispatch({ type: "SetCustomPrograms", payload: { string: JSON.stringify(this.order) } });
    this.announceChange();
  }

  /** Removes a program and the results in it for good. */
  deleteCustomProgram(uid: string): void {
    this.held.delete(uid);
    this.setCustomProgramUIDs(this.order.filter((other) => other !== uid));
    void this.inTurn(() => deleteProgramRows(this.app, uid));
  }

  /** For a program whose uid the server knows as somebody else's. It keeps its place and its results. */
  async giveNewUID(oldUid: string): Promise<void> {
    const stored = this.held.get(oldUid);
    if (!stored) return;
    const uid = this.getUID();
    stored.program.uid = uid;
    this.held.delete(oldUid);
    this.held.set(uid, stored);
    this.setCustomProgramUIDs(this.order.map((other) => (other === oldUid ? uid : other)));
    if (await this.writeCustomProgramData(uid)) await this.inTurn(() => deleteProgramRows(this.app, oldUid));
  }

  /** To be called after every change in place. Stores the program and its results as they are when its turn comes. */
  writeCustomProgramData(uid: string): Promise<boolean> {
    this.unwritten.add(uid);
    this.announceChange();
    return this.inTurn(async () => {
      let isWritten = true;
      for (const behind of Array.from(this.unwritten)) {
        if (!(await this.write(behind)) && behind === uid) isWritten = false;
      }
      return isWritten && this.held.has(uid);
    });
  }

  /** Forgets everything, for a sign-out. The app's data has to be cleared first: it holds the order. */
  clear(): Promise<void> {
    this.held = new Map();
    this.setDataRead(false);
    void this.inTurn(() => deleteAllProgramRows(this.app));
    return (this.reading = this.readAllData());
  }

  private async write(uid: string): Promise<boolean> {
    // Before the write: a change that is made meanwhile needs another.
    this.unwritten.delete(uid);
    const stored = this.held.get(uid);
    try {
      if (stored) await writeProgramRows(this.app, stored);
      return true;
    } catch (thrownError) {
      this.unwritten.add(uid);
      const { app } = this;
      ErrorHandler.onError({
        type: ErrorType.CustomProgramStorageError,
        app,
        fatal: false,
        display: true,
        thrownError,
      });
      return false;
    }
  }

  private readAllData(): Promise<void> {
    const { app, held } = this;
    this.order = readOrder(getAppDataStore(app).getState().customPrograms);
    const listed = this.order.filter((uid) => uid !== QUICK_CUSTOM_DRILLS_UID);
    return this.inTurn(async () => {
      if (debugLogging) Log.D("Reading custom program local data...");
      const uids = new Set([...listed, ...(await listStoredPrograms(app))]);
      for (const stored of await Promise.all(Array.from(uids, (uid) => readProgramRows(app, uid)))) {
        if (stored && (listed.includes(stored.program.uid) || isOwn(stored.program))) {
          held.set(stored.program.uid, stored);
        }
      }
      // The user has signed out meanwhile.
      if (held !== this.held) return;
      this.listHeldPrograms();
      if (debugLogging) Log.D("Reading custom program local data done.");
      this.setDataRead(true);
    });
  }

  /** After damage to the app's data a program may be there that its list no longer names. */
  private listHeldPrograms(): void {
    if ([...this.held.keys()].every((uid) => this.order.includes(uid))) return;
    const store = getAppDataStore(this.app);
    const { customPrograms, apiHelper_lastSync_customPrograms } = store.getState();
    this.setCustomProgramUIDs(this.order);
    // The user has not moved anything, so the server's order still counts.
    if (customPrograms === apiHelper_lastSync_customPrograms) {
      const string = store.getState().customPrograms;
      store.dispatch({ type: "SetApiHelperLastSyncCustomPrograms", payload: { string } });
    }
  }

  private setDataRead(status: boolean): void {
    TransientStore.dispatch({ type: "SetCustomProgramDataReadStatus", payload: { app: this.app, status } });
    this.announceChange();
  }

  private announceChange(): void {
    TransientStore.dispatch({ type: "CountCustomProgramsChange", payload: { app: this.app } });
  }
}

const isOwn = ({ creator }: CustomProgram) => creator === DataStore.getState().user.uid;

/** An order names each uid once, and the quick custom drills among them. */
function completeOrder(uids: readonly string[]): readonly string[] {
  return [...new Set([...uids, QUICK_CUSTOM_DRILLS_UID])];
}

/** Reads an order from the JSON in the app's data, which is empty before the first program. */
export function readOrder(text: string): readonly string[] {
  try {
    return completeOrder((JSON.parse(text) as unknown[]).filter((uid) => typeof uid === "string"));
  } catch {
    return completeOrder([]);
  }
}
