import { createHash } from "node:crypto";
import { readdirSync, statSync } from "node:fs";
import { join } from "node:path";

// Plain JavaScript on Node's own modules, because it judges the packages too.

/**
 * A short text that changes with the name, the size or the date of any file in and below the given ones.
 *
 * @param {readonly string[]} paths
 * @param {{ areDated?: boolean }} [options] copied packages are as good as the first ones, whatever their dates
 */
export function identifyFiles(paths, { areDated = true } = {}) {
  const hash = createHash("sha256");
  /** @param {string} path */
  const visit = (path) => {
    const entry = statSync(path, { throwIfNoEntry: false });
    if (entry?.isDirectory()) for (const name of readFolder(path)) visit(join(path, name));
    else hash.update(`${path} ${entry?.size} ${areDated ? entry?.mtimeMs : ""}\n`);
  };
  for (const path of paths) visit(path);
  return hash.digest("hex");
}

/**
 * Empty for a folder that has gone: editors and installations delete files at any moment.
 *
 * @param {string} path
 */
export function readFolder(path) {
  try {
    return readdirSync(path);
  } catch {
    return [];
  }
}
