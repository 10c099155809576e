import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { findBrowser } from "../host/chromium/findBrowser";

/** A browser that can show the window. On a Debian system that lets us, Chromium is installed when there is none. */
export function ensureBrowser(): string {
  try {
    return findBrowser();
  } catch (missing) {
    if (installChromium()) return findBrowser();
    if (!refusesElectron()) throw missing;
    throw new Error(
      "Lorvan needs Google Chrome: install its package from google.com/chrome, or name another browser in LORVAN_BROWSER.",
    );
  }
}

/** Electron's sandbox does not run as root, and Ubuntu allows it only to programs that came in a package. */
export function refusesElectron(): boolean {
  if (process.platform !== "linux") return false;
  const rule = "/proc/sys/kernel/apparmor_restrict_unprivileged_userns";
  return process.getuid?.() === 0 || (existsSync(rule) && readFileSync(rule, "utf8").trim() === "1");
}

/** True when windows have a screen to appear on. */
export function hasDisplay(): boolean {
  return process.platform !== "linux" || Boolean(process.env["DISPLAY"] || process.env["WAYLAND_DISPLAY"]);
}

function installChromium(): boolean {
  if (!existsSync("/etc/debian_version") || process.getuid?.() !== 0) return false;
  console.log("Installing Chromium with apt-get, because this machine has no browser that can show the window…");
  const run = (...args: string[]) => spawnSync("apt-get", ["-qq", ...args], { stdio: "inherit" }).status === 0;
  return run("update") && run("install", "-y", "--no-install-recommends", "chromium");
}
