import { spawnSync } from "node:child_process";
import { closeSync, fsyncSync, lstatSync, openSync, readdirSync, statfsSync, writeFileSync } from "node:fs";
import { join } from "node:path";

// Plain JavaScript on Node's own modules, because it vouches for the packages too.

/** The window asks for as much before it opens. */
const leastRoomMB = 20;

/**
 * Writes a file that vouches for others. They reach the disk before it does: otherwise a power cut could leave the mark
 * beside files that are empty.
 *
 * @param {string} mark
 * @param {string} text
 * @param {string} folder where the files lie that have changed since `sinceMs`
 * @param {number} sinceMs
 */
export function writeMark(mark, text, folder, sinceMs) {
  // Some file systems report a write as done and find only later that they have no room for it.
  const { bavail, bsize } = statfsSync(folder);
  if (bavail * bsize < leastRoomMB * 1e6)
    throw Object.assign(new Error("The disk is full"), { code: "ENOSPC", path: folder });
  flush(folder, sinceMs);
  writeFileSync(mark, text);
}

/**
 * @param {string} folder
 * @param {number} sinceMs
 */
function flush(folder, sinceMs) {
  // macOS knows no single file system here, and Windows no such program.
  const options = process.platform === "linux" ? ["-f", folder] : [];
  if (process.platform !== "win32" && spawnSync("sync", options).status === 0) return;
  flushFiles(folder, sinceMs);
}

/**
 * Other work may be deleting files meanwhile.
 *
 * @param {string} folder
 * @param {number} sinceMs
 */
function flushFiles(folder, sinceMs) {
  for (const name of readFolder(folder)) {
    const path = join(folder, name);
    const entry = lstatSync(path, { throwIfNoEntry: false });
    if (entry?.isDirectory()) flushFiles(path, sinceMs);
    // By the time of the change: packages bring the dates of their files along.
    else if (entry?.isFile() && entry.ctimeMs >= sinceMs) flushFile(path);
  }
}

/** @param {string} folder */
function readFolder(folder) {
  try {
    return readdirSync(folder);
  } catch {
    return [];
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
