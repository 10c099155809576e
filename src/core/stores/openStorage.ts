import { Log } from "../errors/Log";
import { claimStorage } from "./claimStorage";

/** Texts by name, each kept twice. */
interface EntryStorage {
  /** The texts that the storage and its journal hold under this name, newer first. Either may be damaged or missing. */
  getCopies(name: string): string[];
  /** Throws when the text cannot be kept, if that is known at once. */
  setItem(name: string, text: string): void;
  removeItem(name: string): void;
}

interface JournalEntry {
  readonly name: string;
  readonly text: string;
  /** Higher with every change of this entry. */
  readonly change: number;
}

const reopenEveryMs = 10_000;

/** Thrown when another tab has the storage. */
export class StorageInUse extends Error {}

/** Under this name the storage holds the number of the last change that it has got of an entry. */
const changeNameOf = (name: string) => `lastChange-${name}`;

/**
 * Opens the browser's key-value storage so that it outlives a crash. The browser puts changes on the disk with a delay
 * that grows to a minute while somebody practises, and a crash loses what is waiting. A database has them there at
 * once, but is too slow to answer while the stores are made. It therefore serves as a journal: it is read at the start,
 * and every change is written to it too. `onLoss` hears of each change that the journal could not keep: the disk is
 * full, which the storage itself never tells.
 *
 * Without a page there is no storage. Throws when another tab has it, and when it is empty and the journal cannot be
 * read: whoever was signed in would be taken for a new user.
 */
export async function openStorage(onLoss: (thrownError: unknown) => void): Promise<EntryStorage | undefined> {
  const storage = globalThis.localStorage as Storage | undefined;
  if (!storage) return undefined;
  if (!(await claimStorage())) throw new StorageInUse();
  let journal: IDBDatabase | undefined;
  const journalled = new Map<string, JournalEntry>();
  const startJournal = async () => {
    journal = await openJournal();
    // The browser closes it when the disk is full.
    if (journal) journal.onclose = reopenLater;
  };
  const reopenLater = () => {
    journal = undefined;
    setTimeout(() => void reopen().catch(reopenLater), reopenEveryMs);
  };
  const reopen = async () => {
    await startJournal();
    // The storage may have kept in memory alone what was changed meanwhile.
    for (const entry of journalled.values()) if (journal) changeJournal(journal, (entries) => entries.put(entry));
  };
  try {
    await startJournal();
    for (const entry of journal ? await readJournal(journal) : []) journalled.set(entry.name, entry);
  } catch (thrownError) {
    if (storage.length === 0) throw thrownError;
    // The storage is there all the same, only less safe.
    Log.W("The journal of the stores cannot be used", thrownError);
    reopenLater();
  }

  const getStoredChange = (name: string) => Number(storage.getItem(changeNameOf(name))) || 0;

  return {
    getCopies(name) {
      const entry = journalled.get(name);
      const copies = [storage.getItem(name), entry?.text];
      if (entry && entry.change > getStoredChange(name)) copies.reverse();
      return [...new Set(copies)].filter((text) => typeof text === "string");
    },

    setItem(name, text) {
      // The time keeps a change ahead of those in a journal that could not be opened today.
      const change = Math.max(Date.now(), getStoredChange(name) + 1, (journalled.get(name)?.change ?? 0) + 1);
      const entry = { name, text, change };
      const transaction = journal && changeJournal(journal, (entries) => entries.put(entry));
      journalled.set(name, entry);
      if (transaction) {
        transaction.onabort = () => onLoss(transaction.error);
      } else if (globalThis.indexedDB) {
        onLoss(new Error("The journal of the stores takes no changes"));
      }
      try {
        storage.setItem(name, text);
        storage.setItem(changeNameOf(name), String(change));
      } catch (thrownError) {
        if (!transaction) throw thrownError;
      }
    },

    removeItem(name) {
      if (journal) changeJournal(journal, (entries) => entries.delete(name));
      journalled.delete(name);
      storage.removeItem(name);
    },
  };
}

async function openJournal(): Promise<IDBDatabase | undefined> {
  const request = globalThis.indexedDB?.open("StoreJournal", 1);
  if (!request) return undefined;
  request.onupgradeneeded = () => request.result.createObjectStore("entries", { keyPath: "name" });
  return answerOf(request);
}

function readJournal(journal: IDBDatabase): Promise<JournalEntry[]> {
  return answerOf(journal.transaction("entries").objectStore("entries").getAll());
}

/** Gives nothing when the journal refuses at once, which must not keep the change from the storage. */
function changeJournal(journal: IDBDatabase, change: (entries: IDBObjectStore) => void): IDBTransaction | undefined {
  try {
    const transaction = journal.transaction("entries", "readwrite");
    change(transaction.objectStore("entries"));
    // Left to itself, the browser would drop a change that is followed by the end of the page.
    transaction.commit();
    return transaction;
  } catch (thrownError) {
    Log.W("The journal of the stores cannot be written", thrownError);
    return undefined;
  }
}

function answerOf<Answer>(request: IDBRequest<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
