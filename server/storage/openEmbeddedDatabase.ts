import { accessSync, constants, existsSync, mkdirSync, statfsSync } from "node:fs";
import { join } from "node:path";
import { PGlite, types } from "@electric-sql/pglite";
import type { Database, Queries } from "./Database";
import { Engine } from "./Engine";
import { FilledMemory } from "./FilledMemory";
import { SyncedFolder } from "./SyncedFolder";
import { claimFolder } from "./claimFolder";
import { makeDatabase } from "./makeDatabase";

const TIDY_EVERY_MS = 10 * 60_000;
/** A new database takes about 40 MB, and each start writes a little. */
const ROOM_TO_START_BYTES = 50_000_000;

const engineSettings = [
  // "-F" would tell the engine not to care whether a write has reached the disk.
  ...PGlite.defaultStartParams.filter((parameter) => parameter !== "-F"),
  // The usual 128 MB of memory and 1 GB of log are meant for more than the accounts of one machine.
  ...["wal_sync_method=fsync", "shared_buffers=16MB", "max_wal_size=64MB"].flatMap((setting) => ["-c", setting]),
];

/** The engine's own way to read and write bytes takes seconds for a photograph. */
const quickBytes = {
  serializers: { [types.BYTEA]: (bytes: Uint8Array) => `\\x${Buffer.from(bytes).toString("hex")}` },
  parsers: { [types.BYTEA]: (text: string) => Buffer.from(text.slice(2), "hex") },
};

export class FolderInUse extends Error {}

/**
 * The database that needs no server: an engine inside this process that keeps its files in a folder of this machine.
 * After `onBreakdown` every statement fails, until the database is opened anew. `port` is for `askHolder`.
 */
export async function openEmbeddedDatabase(
  folder: string,
  onBreakdown: (reason: Error) => void,
  port?: string,
): Promise<Database> {
  makeFolder(folder);
  const claim = await claimFolder(folder, port);
  if (!claim) throw new FolderInUse(`Another account server is using the folder ${folder}.`);
  const engine = await openFiles(folder).catch((cause: unknown) => {
    claim.close();
    // The engine does not say what is wrong, and on a full disk it fails in several ways.
    throw isFull(folder) ? diskFull() : unreadable(folder, cause);
  });
  engine.onBreakdown = ({ message }) =>
    onBreakdown(isFull(folder) ? diskFull() : new Error(`The database of the accounts broke down: ${message}.`));
  const tidying = setInterval(() => void tidy(engine), TIDY_EVERY_MS).unref();
  return {
    ...databaseOn(engine),
    async close() {
      clearInterval(tidying);
      // Closing is work for the engine too, and a broken one must not touch the files again.
      if (!engine.isBroken) await engine.close();
      claim.close();
    },
  };
}

function makeFolder(folder: string): void {
  try {
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    accessSync(folder, constants.W_OK);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === "ENOSPC") throw diskFull();
    throw new Error(
      `The account server cannot write to ${folder}: allow it, or set LORVAN_DATA_FOLDER to another folder.`,
    );
  }
}

function isFull(folder: string): boolean {
  const { bavail, bsize } = statfsSync(folder);
  return bavail * bsize < ROOM_TO_START_BYTES;
}

const diskFull = () => new Error("The disk is full: free some space.");

const unreadable = (folder: string, cause: unknown) =>
  new Error(`The accounts in ${folder} cannot be read: put a backup there, or move the folder away to begin anew.`, {
    cause,
  });

/** The same engine with everything in memory, for tests. */
export async function openDatabaseInMemory(): Promise<Database> {
  return databaseOn(await PGlite.create({ ...quickBytes, fs: new FilledMemory() }));
}

function databaseOn(engine: PGlite): Database {
  return {
    ...queriesOn(engine),
    transaction: (work) => engine.transaction((transaction) => work(queriesOn(transaction))),
    close: () => engine.close(),
  };
}

function queriesOn(engine: Pick<PGlite, "query">): Queries {
  return { query: async (statement, values = []) => (await engine.query<never>(statement, [...values])).rows };
}

async function openFiles(folder: string): Promise<Engine> {
  const files = join(folder, "database");
  if (!existsSync(files)) await makeDatabase(files);
  const engine = new Engine({ ...quickBytes, fs: new SyncedFolder(files), startParams: engineSettings });
  await engine.waitReady;
  return engine;
}

/** A PostgreSQL server does this in the background. The engine has none, and its files would only ever grow. */
async function tidy(engine: PGlite): Promise<void> {
  try {
    await engine.exec("VACUUM ANALYZE");
    await engine.exec("CHECKPOINT");
  } catch (error) {
    console.error("The database could not be tidied up:", (error as Error).message);
  }
}
