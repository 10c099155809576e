import { execFile } from "node:child_process";
import fs, { existsSync, readFileSync } from "node:fs";
import { copyFile, mkdir, readdir, rm } from "node:fs/promises";
import { dirname, join } from "node:path";
import { promisify } from "node:util";
import { renamePatiently } from "./renamePatiently";

const engine = import.meta.resolve("@electric-sql/pglite");
const { version } = JSON.parse(readFileSync(new URL("../package.json", engine), "utf8")) as { version: string };

/**
 * An empty database, made with the rest of the suite, because the engine takes seconds and 750 MB for one. The version is
 * part of its name: another engine may be unable to read it.
 */
export const emptyDatabase = join("dist", "database", version);

/** Makes the empty database anew. Those of earlier engines go. */
export async function makeEmptyDatabase(): Promise<void> {
  const folder = dirname(emptyDatabase);
  const clear = () => rm(folder, { recursive: true, force: true, maxRetries: 10 });
  await clear();
  await mkdir(folder, { recursive: true });
  try {
    await finish(emptyDatabase, runEngine);
  } catch {
    // It may have filled the disk, and whoever has an account needs none of it.
    await clear();
    console.warn("No database could be made ahead, so the first account will take some seconds longer.");
  }
}

/** Puts a new database at `files`: a copy of the empty one, or one made here where the suite was never made. */
export function makeDatabase(files: string): Promise<void> {
  return finish(files, existsSync(emptyDatabase) ? (copy) => copyFiles(emptyDatabase, copy) : runEngine);
}

/**
 * Makes a database under another name, so that a start that is cut short leaves no half database behind, and gives it its
 * own once it has reached the disk.
 */
async function finish(files: string, make: (unfinished: string) => Promise<void>): Promise<void> {
  const folder = dirname(files);
  // The name is new each time, because the process of a start that was cut short may still be writing.
  const prefix = "new-database-";
  for (const name of (await readdir(folder)).filter((name) => name.startsWith(prefix)))
    await rm(join(folder, name), { recursive: true, force: true, maxRetries: 10 });
  const unfinished = join(folder, prefix + process.pid);
  await make(unfinished);
  syncFiles(unfinished);
  await renamePatiently(unfinished, files);
}

/** The folders get no rights from those copied: whoever owns the suite may have forbidden everybody to write to them. */
async function copyFiles(from: string, to: string): Promise<void> {
  await mkdir(to);
  for (const entry of await readdir(from, { withFileTypes: true })) {
    const [source, copy] = [join(from, entry.name), join(to, entry.name)];
    await (entry.isDirectory() ? copyFiles : copyFile)(source, copy);
  }
}

/** Lets the engine make a database, in a process of its own: this one would keep the memory that it takes. */
async function runEngine(files: string): Promise<void> {
  const making = promisify(execFile)(process.execPath, ["--input-type=module", "--eval", program, engine, files]);
  // A suite that has gone needs no database, and its next start waits until this process has ended.
  const giveUp = () => making.child.kill("SIGKILL");
  process.once("disconnect", giveUp);
  if (process.connected === false) giveUp();
  await making.finally(() => process.off("disconnect", giveUp));
}

const program = `
  const [, engine, files] = process.argv;
  const { PGlite } = await import(engine);
  await (await PGlite.create(files)).close();
`;

/** After a power cut, files still on their way to the disk would be empty. */
function syncFiles(folder: string): void {
  for (const entry of fs.readdirSync(folder, { recursive: true, withFileTypes: true })) {
    if (!entry.isFile()) continue;
    const path = join(entry.parentPath, entry.name);
    // The engine lets everybody write to its files, and a protected suite nobody.
    fs.chmodSync(path, 0o644);
    // Windows syncs only what may be written.
    const file = fs.openSync(path, "r+");
    fs.fsyncSync(file);
    fs.closeSync(file);
  }
}
