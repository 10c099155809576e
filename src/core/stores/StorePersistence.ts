import type { PersistOptions, StorageValue } from "zustand/middleware";
import { AppUtils } from "../AppUtils";
import { debugLogging } from "../build";
import { ErrorHandler } from "../errors/ErrorHandler";
import { ErrorType } from "../errors/ErrorType";
import { Log } from "../errors/Log";
import { openStorage } from "./openStorage";
import { displaySimpleSnack } from "../snacks";
import { withoutToken } from "../errors/withoutToken";

/** Without a page (in tests and tools) nothing is kept and every store starts fresh. */
const entries = await openStorage();

/** The names of entries that could not be read. Writing them again would destroy the only copy of what the user did. */
const damagedEntries = new Set<string>();

type Migrate<State> = (state: State, storedVersion: number) => State;

export const StorePersistence = {
  serializeStore(value: StorageValue<unknown>, encrypt: boolean, defaultVersion: number): string {
    if (!encrypt) return JSON.stringify(value);
    const state = AppUtils.encrypt(JSON.stringify(value.state));
    return JSON.stringify({ version: value.version ?? defaultVersion, state });
  },

  deserializeStore<State>(text: string | null | undefined, encrypt: boolean): StorageValue<State> | null {
    if (!text) return null;
    const value = JSON.parse(text);
    return encrypt ? { ...value, state: JSON.parse(AppUtils.decrypt(value.state)) } : value;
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

  /**
   * What `createStore` has to know to keep a store under `name`. A profile that a later version wrote is taken as it is
   * unless `migrate` knows better: what can be read of it is worth more than a fresh start.
   */
  keptAs<State>(
    name: string,
    version: number,
    encrypt: boolean,
    migrate: Migrate<State> = (state) => state,
  ): PersistOptions<State> {
    return {
      name,
      version,
      migrate: (state, storedVersion) => migrate(state as State, storedVersion),
      storage: {
        getItem: () => StorePersistence.deserializeStore<State>(entries?.getItem(name), encrypt),
        setItem: (_, value) => write(name, StorePersistence.serializeStore(value, encrypt, version)),
        removeItem: () => entries?.removeItem(name),
      },
      onRehydrateStorage: StorePersistence.getOnRehydrateStorageFunction(name),
    };
  },

  hasDamagedEntries(): boolean {
    return damagedEntries.size > 0;
  },

  /** Lets the stores whose entries could not be read start again. Each entry stays, under a name that tells when. */
  setDamagedEntriesAside(nowMs = Date.now()): void {
    for (const name of damagedEntries) {
      const text = entries?.getItem(name);
      if (text) entries?.setItem(`${name}-damaged-${nowMs}`, text);
      entries?.removeItem(name);
      damagedEntries.delete(name);
    }
  },
};

function write(name: string, text: string): void {
  if (damagedEntries.has(name)) return;
  try {
    entries?.setItem(name, text);
  } catch (thrownError) {
    // The change stays in force until the page closes, so whoever made it goes on, but the user has to know.
    ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    displaySimpleSnack("Your latest changes could not be saved on this computer.");
  }
}
