import type { PersistOptions, StorageValue } from "zustand/middleware";
import { debugLogging, localStoreKey, storageSuffix } from "../build";
import { ErrorHandler } from "../errors/ErrorHandler";
import type { ErrorExplanation } from "../errors/ErrorRecord";
import { ErrorType } from "../errors/ErrorType";
import { Log } from "../errors/Log";
import { getErrorText } from "../texts/getErrorText";
import { openStorage, StorageInUse } from "./openStorage";
import { restoreShape } from "./restoreShape";
import { displaySimpleSnack } from "../snacks";
import { withoutToken } from "../errors/withoutToken";
import { decrypt, encrypt } from "../utils/cipher";

/** Without a page (in tests and tools) nothing is kept and every store starts fresh. */
const entries = await openStorage(reportLoss).catch(refuseToStart);

/** The names of entries that could not be read. Writing them again would destroy the only copy of what the user did. */
const damagedEntries = new Set<string>();

/** How a store brings its stored state into order before it uses it. */
interface Reading<State> {
  /** For a state of another version. Without it that is taken as it is: it is worth more than a fresh start. */
  readonly migrate?: (state: State, storedVersion: number) => State;
  /** Replaces values that are of the right kind and still of no use. */
  readonly mend?: (state: State) => State;
}

export const StorePersistence = {
  serializeStore(value: StorageValue<unknown>, isEncrypted: boolean, defaultVersion: number): string {
    if (!isEncrypted) return JSON.stringify(value);
    const state = encrypt(JSON.stringify(value.state), localStoreKey);
    return JSON.stringify({ version: value.version ?? defaultVersion, state });
  },

  deserializeStore<State>(text: string | null | undefined, isEncrypted: boolean): StorageValue<State> | null {
    if (!text) return null;
    const value = JSON.parse(text);
    return isEncrypted ? { ...value, state: JSON.parse(decrypt(value.state, localStoreKey)) } : value;
  },

  getOnRehydrateStorageFunction(name: string) {
    return () => {
      if (debugLogging) Log.D(`Hydrating store '${name}'`);
      return (state: unknown, thrownError?: unknown): void => {
        if (thrownError === undefined) {
          if (debugLogging) Log.D(`Store '${name}' hydrated with success, state is:`, withoutToken(state));
          return;
        }
        damagedEntries.add(name);
        ErrorHandler.onError({ type: ErrorType.StoreHydrationError, fatal: true, thrownError });
      };
    };
  },

  /** Builds the options with which `createStore` keeps a store under `storeName`. */
  keptAs<State>(storeName: string, version: number, isEncrypted: boolean, { migrate, mend }: Reading<State> = {}) {
    const name = storeName + storageSuffix;
    return (initialState: State): PersistOptions<State> => {
      const read = (text: string): StorageValue<State> => {
        const stored = StorePersistence.deserializeStore<State>(text, isEncrypted);
        if (!stored) throw new Error(`The entry '${name}' holds no state`);
        const { state, version: storedVersion = version } = stored;
        const migrated = migrate && storedVersion !== version ? migrate(state, storedVersion) : state;
        const whole = { ...initialState, ...restoreShape(migrated, initialState) };
        return { state: mend ? mend(whole) : whole, version: storedVersion };
      };
      return {
        name,
        version,
        // Migrated while it was read, where a failure still leads to the other copy. This has it written again.
        migrate: (state) => state as State,
        storage: {
          getItem: () => readBestCopy(name, read),
          setItem: (_, value) => write(name, StorePersistence.serializeStore(value, isEncrypted, version)),
          removeItem: () => entries?.removeItem(name),
        },
        onRehydrateStorage: StorePersistence.getOnRehydrateStorageFunction(name),
      };
    };
  },

  hasDamagedEntries(): boolean {
    return damagedEntries.size > 0;
  },

  /** Lets the stores whose entries could not be read start again. Each entry stays, under a name that tells when. */
  setDamagedEntriesAside(nowMs = Date.now()): void {
    for (const name of damagedEntries) {
      for (const [place, text] of getCopies(name).entries()) entries?.setItem(asideName(name, nowMs + place), text);
      entries?.removeItem(name);
      damagedEntries.delete(name);
    }
  },
};

const asideName = (name: string, nowMs: number) => `${name}-damaged-${nowMs}`;

/** An empty text counts as no entry. */
function getCopies(name: string): string[] {
  return entries?.getCopies(name).filter((text) => text !== "") ?? [];
}

/** The newest copy that can be read. Throws when there are copies and none of them can. */
function readBestCopy<Value>(name: string, read: (text: string) => Value): Value | null {
  const [newest, other] = getCopies(name);
  if (newest === undefined) return null;
  try {
    const value = read(newest);
    // From now on there are two good copies again. The browser may have emptied the place of one.
    write(name, newest);
    return value;
  } catch (thrownError) {
    if (other === undefined) throw thrownError;
    const value = read(other);
    Log.W(`The entry '${name}' was damaged: its other copy takes its place`, thrownError);
    write(asideName(name, Date.now()), newest);
    write(name, other);
    return value;
  }
}

function write(name: string, text: string): void {
  if (damagedEntries.has(name)) return;
  try {
    entries?.setItem(name, text);
  } catch (thrownError) {
    reportLoss(thrownError);
  }
}

/** The error screen takes the place of all others, so nobody works with the fresh stores behind it. */
function refuseToStart(thrownError: unknown): undefined {
  const explanation: ErrorExplanation =
    thrownError instanceof StorageInUse
      ? { title: "error_other_tab_title", text: "error_other_tab_text" }
      : { title: "error_unreadable_data_title", text: "error_no_room_text" };
  ErrorHandler.onError({ type: ErrorType.StoreHydrationError, fatal: true, thrownError, explanation });
}

/**
 * The change stays in force until the page closes, so whoever made it goes on, but the user has to know. Told at every
 * change: whoever overlooks it in the middle of a drill would believe that the results are saved.
 */
function reportLoss(thrownError: unknown): void {
  ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
  displaySimpleSnack(getErrorText("error_changes_not_saved"));
}
