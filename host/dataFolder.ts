import { chmodSync, mkdirSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";

/**
 * The folder for the window's profile and whatever else the host keeps between two starts: LORVAN_DATA_FOLDER, or a
 * folder with the application's name in the usual place of the system. Only its user can read it, because the
 * profile holds what signs them in.
 */
export function openDataFolder(appName: string): string {
  const folder = process.env["LORVAN_DATA_FOLDER"] ?? join(usualPlace(), appName);
  mkdirSync(folder, { recursive: true, mode: 0o700 });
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
