import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { findBrowser } from "../host/chromium/findBrowser";

/** A browser that can show the window. On a Debian system that lets us, Chromium is installed when there is none. */
export function ensureBrowser(): string {
  try {
    return findBrowser();
  } catch (missing) {
    if (!installChromium()) throw missing;
    return findBrowser();
  }
}

/** True when windows have a screen to appear on. */
export function hasDisplay(): boolean {
  return process.platform !== "linux" || Boolean(process.env["DISPLAY"] ?? process.env["WAYLAND_DISPLAY"]);
}

function installChromium(): boolean {
  if (!existsSync("/etc/debian_version") || process.getuid?.() !== 0) return false;
  console.log("Installing Chromium with apt-get, because this machine has no browser that can show the window…");
  const run = (...args: string[]) => spawnSync("apt-get", ["-qq", ...args], { stdio: "inherit" }).status === 0;
  return run("update") && run("install", "-y", "--no-install-recommends", "chromium");
}
