/*
 * Creates one store for each app as the module loads, and hands them out by app. All share one
 * reducer, but each starts from its own initial state and is kept under its own name.
 */
import { createInitialAppData, type AppDataState } from "./AppDataState";
import { appDataReducer, type AppDataAction } from "./appDataReducer";
import { AppId } from "../AppId";
import { encryptStores } from "../build";
import { createStore, type Store } from "./createStore";
import { StorePersistence } from "./StorePersistence";

type AppDataStore = Store<AppDataState, AppDataAction>;

/**
 * The clock is read here, so `appDataReducer` gets the time as an argument.
 */
function createAppDataStore(label: string, name: string): AppDataStore {
  return createStore<AppDataState, AppDataAction>(
    label,
    (state, action) => appDataReducer(state, action, Date.now()),
    createInitialAppData(),
    StorePersistence.keptAs(name, 1, encryptStores),
  );
}

const stores: Readonly<Record<AppId, AppDataStore>> = {
  [AppId.ZAV]: createAppDataStore("ZAV Data", "zavAppData"),
  [AppId.YOSK]: createAppDataStore("YOSK Data", "yoskAppData"),
  [AppId.KIV]: createAppDataStore("KIV Data", "kivAppData"),
};

/**
 * Throws unless `app` is an own key of `stores`; a bare lookup would also find inherited names
 * such as "toString".
 */
export function getAppDataStore(app: AppId): AppDataStore {
  // Callers read the app from routes and stored records too, where the type is only a promise.
  if (!Object.hasOwn(stores, app)) throw new Error(`Invalid app ${app}`);
  return stores[app];
}
