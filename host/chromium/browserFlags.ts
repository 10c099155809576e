import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

/** Preferences that keep the browser's own translation, account and password safe out of the sign-in window. */
const firstPreferences = {
  translate: { enabled: false },
  signin: { allowed_on_next_startup: false },
  credentials_enable_service: false,
};

const roomForOneStartBytes = 20_000_000;

export function browserFlags(appName: string, profile: string, firstSize: { width: number; height: number }): string[] {
  const flags = [
    `--user-data-dir=${profile}`,
    `--app=data:text/html,<title>${appName}</title>`,
    `--class=${appName}`,
    "--no-first-run",
    "--no-default-browser-check",
    "--hide-crash-restore-bubble",
    "--password-store=basic",
    "--autoplay-policy=no-user-gesture-required",
    "--disable-background-timer-throttling",
    "--disable-renderer-backgrounding",
    // On Windows, Chrome gives up an administrator's rights, and Edge a mode for old programs, by starting itself anew.
    // The new process would not have our pipes.
    "--do-not-de-elevate",
    "--edge-skip-compat-layer-relaunch",
    // Stored at the latest a second after it was written. Otherwise a power cut could take a minute of practice.
    "--enable-aggressive-domstorage-flushing",
    // The page's files come from another port at every start, so what was kept of earlier starts is never used again.
    `--disk-cache-size=${roomForOneStartBytes}`,
  ];
  // For tests that steer the window, and for machines on which a browser needs a flag of its own.
  const more = process.env["LORVAN_BROWSER_FLAGS"];
  if (more) flags.push(...more.split(" "));
  const preferences = join(profile, "Default", "Preferences");
  if (!existsSync(preferences)) {
    mkdirSync(join(profile, "Default"), { recursive: true });
    writeFileSync(preferences, JSON.stringify(firstPreferences));
  }
  // The browser remembers the window itself, but this flag would override its memory.
  const remembersWindow = readFileSync(preferences, "utf8").includes("app_window_placement");
  if (!remembersWindow) flags.push(`--window-size=${firstSize.width},${firstSize.height}`);
  // The browser's sandbox refuses to run as root. The second flag keeps it from warning about the first.
  if (process.getuid?.() === 0) flags.push("--no-sandbox", "--test-type");
  return flags;
}
