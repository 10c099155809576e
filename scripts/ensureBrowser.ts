import { spawn, spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { findBrowser } from "../host/chromium/findBrowser";

/** A browser that can show the window. On a Debian system that lets us, Chromium is installed when there is none. */
export function ensureBrowser(): string {
  try {
    return findBrowser();
  } catch (missing) {
    if (!installDebianPackages(["chromium"])) throw missing;
    return findBrowser();
  }
}

/** True when windows have a screen to appear on. */
export function hasDisplay(): boolean {
  return process.platform !== "linux" || Boolean(process.env["DISPLAY"] ?? process.env["WAYLAND_DISPLAY"]);
}

/** Gives this process and its children a screen in memory when the machine has none. Returns the way to end it. */
export async function ensureDisplay(): Promise<() => void> {
  if (hasDisplay()) return () => {};
  if (spawnSync("which", ["Xvfb"]).status !== 0 && !installDebianPackages(["xvfb"])) {
    throw new Error("This machine has no display. Install Xvfb, or run this where a window can open.");
  }
  const screen = spawn("Xvfb", ["-displayfd", "3", "-screen", "0", "1920x1080x24"], {
    stdio: ["ignore", "ignore", "ignore", "pipe"],
  });
  const display = await new Promise<string>((resolve, reject) => {
    screen.stdio[3]!.once("data", (number: Buffer) => resolve(`:${number.toString().trim()}`));
    screen.once("error", reject);
    screen.once("exit", () => reject(new Error("The screen in memory (Xvfb) did not start.")));
  });
  process.env["DISPLAY"] = display;
  return () => screen.kill();
}

function installDebianPackages(packages: readonly string[]): boolean {
  if (!existsSync("/etc/debian_version") || process.getuid?.() !== 0) return false;
  console.log(`Installing ${packages.join(" and ")} with apt-get, because this machine has none…`);
  const run = (...args: string[]) => spawnSync("apt-get", ["-qq", ...args], { stdio: "inherit" }).status === 0;
  return run("update") && run("install", "-y", "--no-install-recommends", ...packages);
}
