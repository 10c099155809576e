import { chmodSync, mkdirSync, readdirSync, statfsSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";

/** A new profile takes about 150 MB with its first instruments, and the accounts beside it 40. */
export const ROOM_TO_START_MB = 220;
/** Each start writes up to 10 MB. */
const ROOM_TO_GO_ON_MB = 20;

/**
 * The folder in which a runtime keeps its window's profile from one start to the next. It lies in the one that
 * LORVAN_DATA_FOLDER names, else in the usual place of the system. Throws when the disk has too little room: the runtime
 * would start all the same, and empty what it cannot write, with all that the user has done.
 */
export function openProfile(appName: string, runtime: string): string {
  const folder = join(process.env["LORVAN_DATA_FOLDER"] ?? join(usualPlace(), appName), runtime);
  mkdirSync(folder, { recursive: true });
  // The profile holds what signs its user in.
  chmodSync(folder, 0o700);
  const neededMB = readdirSync(folder).length === 0 ? ROOM_TO_START_MB : ROOM_TO_GO_ON_MB;
  const { bavail, bsize } = statfsSync(folder);
  if (bavail * bsize < neededMB * 1e6)
    throw Object.assign(new Error("The disk is full"), { code: "ENOSPC", path: folder });
  return folder;
}

function usualPlace(): string {
  switch (process.platform) {
    case "win32":
      return process.env["LOCALAPPDATA"] ?? join(homedir(), "AppData", "Local");
    case "darwin":
      return join(homedir(), "Library", "Application Support");
    default:
      return process.env["XDG_CONFIG_HOME"] ?? join(homedir(), ".config");
  }
}
