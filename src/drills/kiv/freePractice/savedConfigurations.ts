import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { startCloudSync } from "../../../core/stores/cloudMarks";
import type { FreePracticeConfig } from "../../../core/stores/FreePracticeConfig";
import type { ChangedParts } from "../../../core/stores/ListChanges";
import { SlotNumber } from "../../../core/stores/SlotNumber";
import { getUID } from "../../../core/utils/uids";
import { askForLostRows, changeUserContent, getUserContentDatabase } from "../../custom/UserContentDatabase";
import { findFreeName } from "./copyOfConfiguration";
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

/** A saved configuration changes as a whole. */
export const savedPart = "all";

/**
 * Under the name of the one that was saved or loaded last it replaces that one. Where another device has changed that
 * since, both are kept. Any other name makes a new one. Answers the name under which it is kept.
 */
export function storeFreePracticeConfiguration(
  configuration: FreePracticeConfiguration,
  name: string,
): Promise<string> {
  const config = toStoredForm(configuration);
  return changeUserContent(async () => {
    const [list, last] = [listSavedConfigurations(), getLastSavedOrLoaded()];
    const isReplacing = last?.name === name && !getStore().getState().isLastFreePracticeOutdated;
    const isCopy = last?.name === name && !isReplacing;
    const saved = {
      uid: isReplacing ? last.uid : getUID(),
      name: isCopy
        ? findFreeName(
            name,
            list.map((other) => other.name),
          )
        : name,
    };
    await getTable().put({ id: getRowId(saved.uid), data: encodeRecord(saved.name, config) });
    if (isReplacing) setList(listSavedConfigurations(), { uid: saved.uid, parts: [savedPart] });
    else setList([...listSavedConfigurations(), saved]);
    setLastSavedOrLoaded(saved.uid);
    return saved.name;
  });
}

/** Makes it the configuration that is worked on. */
export function loadSavedFreePracticeConfiguration(uid: string): Promise<void> {
  return changeUserContent(async () => {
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
  });
}

/** The saved configuration from which a piece was made, with its record as it was then. */
export interface Origin {
  readonly uid: string | undefined;
  readonly record: string | undefined;
  readonly isOutdated: boolean;
}

export async function getOrigin(): Promise<Origin> {
  const { lastSavedOrLoadedFreePractice: uid, isLastFreePracticeOutdated: isOutdated } = getStore().getState();
  return { uid, record: await readRecord(uid), isOutdated };
}

/** Whether nothing was changed in a piece since it was saved. */
export function isSaved(configuration: FreePracticeConfiguration, { uid, record }: Origin): boolean {
  const name = listSavedConfigurations().find((saved) => saved.uid === uid)?.name;
  return name !== undefined && record === encodeRecord(name, toStoredForm(configuration));
}

/** For a piece that is worked on again. Its origin may have become another one in the meantime. */
export function returnToOrigin({ uid, record, isOutdated }: Origin): Promise<void> {
  return changeUserContent(async () => {
    const isChanged = (await readRecord(uid)) !== record;
    setLastSavedOrLoaded(uid, isOutdated || isChanged);
  });
}

/** Answers with nothing for one that cannot be read. */
async function readRecord(uid: string | undefined): Promise<string | undefined> {
  if (uid === undefined) return undefined;
  const row = await getTable()
    .get(getRowId(uid))
    .catch(() => undefined);
  return row?.data;
}

export function deleteFreePracticeConfigurations(uids: readonly string[]): Promise<void> {
  return changeUserContent(async () => {
    await getTable().bulkDelete(uids.map(getRowId));
    setList(listSavedConfigurations().filter(({ uid }) => !uids.includes(uid)));
    if (!getLastSavedOrLoaded()) setLastSavedOrLoaded(undefined);
  });
}

function setList(list: readonly SavedConfiguration[], changed?: ChangedParts): void {
  const uids = list.map(({ uid }) => uid).join(",");
  const names = Object.fromEntries(list.map(({ uid, name }) => [uid, name]));
  getStore().dispatch({ type: "SetSavedFreePracticeUids", payload: { uids, names, changed } });
  // Whoever has saved may stay here for hours, or close the window.
  startCloudSync(AppId.KIV);
}

function setLastSavedOrLoaded(uid: string | undefined, isOutdated = false): void {
  getStore().dispatch({ type: "SetLastSavedOrLoadedFreePractice", payload: { uid, isOutdated } });
}
