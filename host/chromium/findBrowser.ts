import { existsSync, readFileSync, statSync } from "node:fs";
import { delimiter, join } from "node:path";

const names: Partial<Record<NodeJS.Platform, string[]>> = {
  win32: [
    "Google/Chrome/Application/chrome.exe",
    "Chromium/Application/chrome.exe",
    "Microsoft/Edge/Application/msedge.exe",
  ],
  darwin: [
    "Google Chrome.app/Contents/MacOS/Google Chrome",
    "Chromium.app/Contents/MacOS/Chromium",
    "Microsoft Edge.app/Contents/MacOS/Microsoft Edge",
  ],
};

const namesOnPath = ["google-chrome", "google-chrome-stable", "microsoft-edge", "chromium", "chromium-browser"];

function usualFolders(): (string | undefined)[] {
  const { env } = process;
  switch (process.platform) {
    case "win32":
      return [env["ProgramFiles"], env["ProgramFiles(x86)"], env["LOCALAPPDATA"]];
    case "darwin":
      return ["/Applications", env["HOME"] && join(env["HOME"], "Applications")];
    default:
      return env["PATH"]?.split(delimiter) ?? [];
  }
}

/** The program that LORVAN_BROWSER names, or the first of Chrome, Edge and Chromium in its usual place. */
export function findBrowser(): string {
  const setting = process.env["LORVAN_BROWSER"];
  if (setting) return setting;
  const folders = usualFolders().filter((folder) => folder !== undefined);
  for (const name of names[process.platform] ?? namesOnPath) {
    const found = folders.map((folder) => join(folder, name)).find((path) => existsSync(path) && canUse(path));
    if (found) return found;
  }
  throw new Error("Lorvan needs Chromium, Chrome or Edge: install one, or name its program in LORVAN_BROWSER.");
}

/** Ubuntu's Chromium is a snap, which may not write where the profile lies. Its other name is a script that calls it. */
function canUse(path: string): boolean {
  const snaps = "/snap/bin/";
  const file = statSync(path);
  const isScript = file.size < 10_000;
  return file.isFile() && !path.includes(snaps) && !(isScript && readFileSync(path, "utf8").includes(snaps));
}
