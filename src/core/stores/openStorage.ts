import { Log } from "../errors/Log";

/** The part of the browser's key-value storage that the stores need. */
export type EntryStorage = Pick<Storage, "getItem" | "setItem" | "removeItem">;

interface JournalEntry {
  readonly name: string;
  readonly text: string;
  readonly change: number;
}

/** Holds the number of the last change that the storage has got. */
const lastChangeName = "lastChange";

/**
 * Opens the browser's key-value storage so that it outlives a crash. The browser puts changes on the disk with a delay
 * that grows to a minute while somebody practises, and a crash loses what is waiting. A database has them there at
 * once, but is too slow to answer while the stores are made. It therefore serves as a journal: every change is written
 * to it too, and the next start gives the storage back what it has lost. Without a page there is no storage.
 */
export async function openStorage(): Promise<EntryStorage | undefined> {
  const storage = globalThis.localStorage as Storage | undefined;
  if (!storage) return undefined;
  let journal: IDBDatabase | undefined;
  try {
    journal = await openJournal();
    if (journal) await restoreLostChanges(storage, journal);
  } catch (thrownError) {
    // The storage is there all the same, only less safe.
    Log.W("The journal of the stores cannot be used", thrownError);
  }
  if (journal) journal.onclose = () => (journal = undefined);

  return {
    getItem: (name) => storage.getItem(name),
    removeItem: (name) => storage.removeItem(name),
    setItem(name, text) {
      const change = getLastChange(storage) + 1;
      storage.setItem(name, text);
      storage.setItem(lastChangeName, String(change));
      if (journal) writeToJournal(journal, { name, text, change });
    },
  };
}

function getLastChange(storage: Storage): number {
  return Number(storage.getItem(lastChangeName));
}

async function openJournal(): Promise<IDBDatabase | undefined> {
  const request = globalThis.indexedDB?.open("StoreJournal", 1);
  if (!request) return undefined;
  request.onupgradeneeded = () => {
    request.result.createObjectStore("entries", { keyPath: "name" }).createIndex("change", "change");
  };
  return answerOf(request);
}

async function restoreLostChanges(storage: Storage, journal: IDBDatabase): Promise<void> {
  const changes = journal.transaction("entries").objectStore("entries").index("change");
  const lost: JournalEntry[] = await answerOf(changes.getAll(IDBKeyRange.lowerBound(getLastChange(storage), true)));
  for (const { name, text, change } of lost) {
    storage.setItem(name, text);
    storage.setItem(lastChangeName, String(change));
  }
}

function writeToJournal(journal: IDBDatabase, entry: JournalEntry): void {
  const transaction = journal.transaction("entries", "readwrite");
  transaction.objectStore("entries").put(entry);
  // Left to itself, the browser would drop a change that is followed by the end of the page.
  transaction.commit();
}

function answerOf<Answer>(request: IDBRequest<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
