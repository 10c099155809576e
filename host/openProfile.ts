import { chmodSync, mkdirSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";

/**
 * The folder in which a runtime keeps its window's profile from one start to the next. It lies in the one that
 * LORVAN_DATA_FOLDER names, else in the usual place of the system.
 */
export function openProfile(appName: string, runtime: string): string {
  const folder = join(process.env["LORVAN_DATA_FOLDER"] ?? join(usualPlace(), appName), runtime);
  mkdirSync(folder, { recursive: true });
  // The profile holds what signs its user in.
  chmodSync(folder, 0o700);
  return folder;
}

function usualPlace(): string {
  switch (process.platform) {
    case "win32":
      return process.env["APPDATA"] ?? join(homedir(), "AppData", "Roaming");
    case "darwin":
      return join(homedir(), "Library", "Application Support");
    default:
      return process.env["XDG_CONFIG_HOME"] ?? join(homedir(), ".config");
  }
}
