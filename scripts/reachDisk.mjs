import { spawn } from "node:child_process";
import { once } from "node:events";
import { closeSync, fsyncSync, lstatSync, openSync, statfsSync } from "node:fs";
import { join } from "node:path";
import { setImmediate } from "node:timers/promises";
import { readFolder } from "./identifyFiles.mjs";

// Plain JavaScript on Node's own modules, because it serves the packages too.

/** The window asks for as much before it opens. */
const leastRoomMB = 20;

/**
 * Resolves when what was written has reached the disk, as after an fsync of each file. A mark that vouches for files is
 * written after this: a power cut could otherwise leave it beside files that are empty.
 *
 * @param {string} folder where the files lie that have changed since `sinceMs`
 * @param {number} sinceMs
 */
export async function reachDisk(folder, sinceMs) {
  // Some file systems report a write as done and find only later that they have no room for it.
  const { bavail, bsize } = statfsSync(folder);
  if (bavail * bsize < leastRoomMB * 1e6)
    throw Object.assign(new Error("The disk is full"), { code: "ENOSPC", path: folder });
  if (!(await flushSystem(folder))) await flushFiles(folder, sinceMs);
}

/**
 * In a process of its own, which may take long: other starts want to hear meanwhile that this one is at work.
 *
 * @param {string} folder
 */
async function flushSystem(folder) {
  if (process.platform === "win32") return false;
  // macOS knows no single file system here.
  const sync = spawn("sync", process.platform === "linux" ? ["-f", folder] : [], { stdio: "ignore" });
  const [exitCode] = await once(sync, "exit").catch(() => [1]);
  return exitCode === 0;
}

/**
 * @param {string} folder
 * @param {number} sinceMs
 */
async function flushFiles(folder, sinceMs) {
  // Between two folders, other starts hear that this one is at work. Between two files, it would take several times as long.
  await setImmediate();
  for (const name of readFolder(folder)) {
    const path = join(folder, name);
    const entry = lstatSync(path, { throwIfNoEntry: false });
    if (entry?.isDirectory()) await flushFiles(path, sinceMs);
    // By the time of the change: packages bring the dates of their files along.
    else if (entry?.isFile() && entry.ctimeMs >= sinceMs) flushFile(path);
  }
}

/** @param {string} path */
function flushFile(path) {
  let file;
  try {
    // Windows flushes only what it may write to.
    file = openSync(path, "r+");
  } catch {
    return;
  }
  try {
    fsyncSync(file);
  } finally {
    closeSync(file);
  }
}
