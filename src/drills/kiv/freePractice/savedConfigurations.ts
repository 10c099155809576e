import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { FreePracticeConfig } from "../../../core/stores/FreePracticeConfig";
import { SlotNumber } from "../../../core/stores/SlotNumber";
import { laterThan } from "../../../core/utils/laterThan";
import { getUID } from "../../../core/utils/uids";
import { askForLostRows, getUserContentDatabase } from "../../custom/UserContentDatabase";
import { type FreePracticeConfiguration, toStoredForm } from "./FreePracticeConfiguration";
import { decodeRecord, encodeRecord } from "./freePracticeRecord";

// The list changes only after the database has: what is listed, or sent to the cloud, always has its record. Whatever
// fails here throws and leaves the list as it was.

export interface SavedConfiguration {
  readonly uid: string;
  readonly name: string;
}

const getStore = () => getAppDataStore(AppId.KIV);
const getTable = () => getUserContentDatabase().freePracticeTable;
const getRowId = (uid: string) => `${AppId.KIV}-${uid}`;

/** In the order in which they were first saved. One that has lost its name goes by its uid. */
export function listSavedConfigurations(): SavedConfiguration[] {
  const { savedFreePracticeUids, savedFreePracticeNames } = getStore().getState();
  const uids = savedFreePracticeUids.split(",").filter(Boolean);
  return uids.map((uid) => ({ uid, name: savedFreePracticeNames[uid] ?? uid }));
}

export function getLastSavedOrLoaded(): SavedConfiguration | undefined {
  const { lastSavedOrLoadedFreePractice } = getStore().getState();
  return listSavedConfigurations().find(({ uid }) => uid === lastSavedOrLoadedFreePractice);
}

export const cleanName = (typedName: string): string => typedName.trim().replace(/\s+/g, " ");

/** Under the name of the one that was saved or loaded last it replaces that one. Any other name makes a new one. */
export async function storeFreePracticeConfiguration(
  configuration: FreePracticeConfiguration,
  name: string,
): Promise<void> {
  const last = getLastSavedOrLoaded();
  const uid = last?.name === name ? last.uid : getUID();
  await getTable().put({ id: getRowId(uid), data: encodeRecord(name, toStoredForm(configuration)) });
  const list = listSavedConfigurations();
  setList(list.some((saved) => saved.uid === uid) ? list : [...list, { uid, name }]);
  setLastSavedOrLoaded(uid);
}

/** Makes it the configuration that is worked on. */
export async function loadSavedFreePracticeConfiguration(uid: string): Promise<void> {
  const row = await getTable().get(getRowId(uid));
  let config: FreePracticeConfig;
  try {
    config = decodeRecord(row?.data ?? "");
  } catch (cause) {
    askForLostRows(AppId.KIV, SlotNumber.FreePractice);
    throw new Error(`No free practice record: ${uid}`, { cause });
  }
  getStore().dispatch({ type: "SetFreePracticeConfig", payload: { config } });
  setLastSavedOrLoaded(uid);
}

export async function deleteFreePracticeConfigurations(uids: readonly string[]): Promise<void> {
  await getTable().bulkDelete(uids.map(getRowId));
  setList(listSavedConfigurations().filter(({ uid }) => !uids.includes(uid)));
  setLastSavedOrLoaded(getLastSavedOrLoaded()?.uid);
}

function setList(list: readonly SavedConfiguration[]): void {
  const store = getStore();
  const uids = list.map(({ uid }) => uid).join(",");
  const names = Object.fromEntries(list.map(({ uid, name }) => [uid, name]));
  store.dispatch({ type: "SetSavedFreePracticeUids", payload: { uids, names } });
  const time = laterThan(store.getState().freePracticeConfigurationsLastSave);
  store.dispatch({ type: "SetFreePracticeConfigurationsLastSave", payload: { time } });
}

function setLastSavedOrLoaded(uid: string | undefined): void {
  getStore().dispatch({ type: "SetLastSavedOrLoadedFreePractice", payload: { uid } });
}
