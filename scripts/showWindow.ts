import { spawn } from "node:child_process";
import { once } from "node:events";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { DISK_FAULT } from "../host/explainFailure";
import { ensureBrowser, refusesElectron } from "./ensureBrowser";

/** Electron fails at once when the system lacks a library for it or refuses its sandbox. */
const START_MS = 20_000;

const usualElectronFolder = "node_modules/electron";

/** Sees to it that this machine can show the window: Electron's program is fetched where there is no browser. */
export async function prepareWindow(electronFolder = usualElectronFolder): Promise<void> {
  if (findElectron(electronFolder)) return;
  try {
    ensureBrowser();
  } catch (missing) {
    if (refusesElectron() || !(await fetchElectron(electronFolder))) throw missing;
  }
}

/**
 * Runs the desktop host until its window is closed or `end` is told, and gives its exit code. The window is Electron's
 * when that is there and comes up, else a browser's.
 */
export async function showWindow(
  hostArgs: readonly string[],
  end: AbortSignal,
  electronFolder = usualElectronFolder,
): Promise<number> {
  const run = async (program: string, variables: NodeJS.ProcessEnv = {}) => {
    const host = spawn(program, hostArgs, { stdio: "inherit", env: { ...process.env, ...variables } });
    end.addEventListener("abort", () => host.kill());
    const [exitCode] = (await once(host, "exit")) as [number | null];
    // A host that has crashed has no exit code.
    return end.aborted ? 0 : (exitCode ?? 1);
  };
  const electron = findElectron(electronFolder);
  if (electron) {
    const startMs = Date.now();
    const exitCode = await run(electron).catch(() => 1);
    if ([0, DISK_FAULT].includes(exitCode) || Date.now() - startMs > START_MS) return exitCode;
  }
  const browser = ensureBrowser();
  if (electron)
    console.error("Electron did not come up, so the window is a browser's. Each of the two keeps its own progress.");
  return run(process.execPath, { LORVAN_BROWSER: browser });
}

/** Electron's program itself. Its starter in JavaScript would leave it running on Windows when it is killed. */
export function findElectron(folder = usualElectronFolder): string | undefined {
  // Written once the program has been fetched.
  const nameFile = join(folder, "path.txt");
  return existsSync(nameFile) ? join(folder, "dist", readFileSync(nameFile, "utf8")) : undefined;
}

async function fetchElectron(folder: string): Promise<boolean> {
  console.log("Fetching Electron for the window, because this machine has no Chromium, Chrome or Edge…");
  const stdio = process.env["LORVAN_DEBUG"] ? "inherit" : "ignore";
  const [exitCode] = await once(spawn(process.execPath, [join(folder, "install.js")], { stdio }), "exit");
  return exitCode === 0;
}
