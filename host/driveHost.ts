import { spawn, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { readFileSync } from "node:fs";
import { rm } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium, type Page } from "playwright-core";

/** A built host, and the folder in which it keeps its profile. */
export interface Installation {
  program: string;
  dataFolder: string;
}

export interface DrivenHost extends Installation {
  process: ChildProcess;
  page: Page;
}

const drivingFlags = [
  "--remote-debugging-port=0",
  // What drives the page finds its buttons by their English words, whatever this computer speaks.
  "--accept-lang=en-US",
  // It also finds them before they are painted, and until then the browser would drop its keys and clicks.
  "--allow-pre-commit-input",
  // The machine may have no sound device, and the page would tell the user.
  "--use-fake-device-for-media-stream",
];

/** Starts a built host with a profile of its own, as tests and measurements need it. */
export function startHost(program: string, dataFolder: string, browserFlags: string, ...args: string[]): ChildProcess {
  const settings = { LORVAN_DATA_FOLDER: dataFolder, LORVAN_BROWSER_FLAGS: browserFlags };
  return spawn(process.execPath, [program, ...args], {
    env: { ...process.env, ...settings },
    stdio: ["ignore", "ignore", "inherit"],
  });
}

/** Starts a built host and hands out its page. Without `--headless=new` the window appears on the screen. */
export async function driveHost(
  program: string,
  dataFolder: string,
  browserFlags = "--headless=new",
  ...args: string[]
): Promise<DrivenHost> {
  const portFile = join(dataFolder, "browser", "DevToolsActivePort");
  await rm(portFile, { force: true });
  const host = startHost(program, dataFolder, [...drivingFlags, browserFlags].join(" "), ...args);
  let port: string | undefined;
  while (!port) {
    if (host.exitCode !== null) throw new Error("The host ended before its window opened.");
    await sleep(10);
    port = readPort(portFile);
  }
  // Without the limits of half a minute that both would have: on a busy machine, a browser needs longer.
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { timeout: 0 });
  const page = browser.contexts()[0]!.pages()[0]!;
  await page.waitForURL("https://lorvan/app/**", { timeout: 0 });
  return { program, dataFolder, process: host, page };
}

/**
 * Closes the window without waiting for its page, and gives the host's exit code. A host that is killed ends before its
 * browser.
 */
export async function closeHost({ process: host, page }: Pick<DrivenHost, "process" | "page">): Promise<number | null> {
  if (host.exitCode !== null || host.signalCode !== null) return host.exitCode;
  const hasEnded = once(host, "exit");
  // The browser may be gone before it has answered.
  page.close().catch(() => {});
  await hasEnded;
  return host.exitCode;
}

/** The browser's other processes write into a profile for a moment after it has ended. */
export function removeFolderWithProfiles(folder: string): Promise<void> {
  // Not `rmSync`, whose further tries do not look for files that have come since the first.
  return rm(folder, { recursive: true, force: true, maxRetries: 20 });
}

/** The browser writes the port into the first of two lines, once it listens. */
function readPort(file: string): string | undefined {
  try {
    return readFileSync(file, "utf8").match(/^(\d+)\n/)?.[1];
  } catch {
    return undefined;
  }
}
