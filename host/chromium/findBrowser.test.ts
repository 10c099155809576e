import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { delimiter, dirname, join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { findBrowser } from "./findBrowser";

const snap = { "snap/bin/chromium": "" };

test.runIf(process.platform === "linux").each([
  {
    installed: "Chromium and Chrome",
    programs: { "bin/chromium": "", "bin/google-chrome": "" },
    found: "google-chrome",
  },
  { installed: "Chromium", programs: { ...snap, "bin/chromium-browser": "exec lib" }, found: "chromium-browser" },
  { installed: "only a snap", programs: { ...snap, "bin/chromium-browser": "exec /snap/bin/chromium" } },
])("with $installed, the window opens in $found", ({ programs, found }) => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-browsers-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  for (const [path, script] of Object.entries(programs)) {
    mkdirSync(join(folder, dirname(path)), { recursive: true });
    writeFileSync(join(folder, path), script);
  }
  vi.stubEnv("LORVAN_BROWSER", "");
  vi.stubEnv("PATH", [join(folder, "snap/bin"), join(folder, "bin")].join(delimiter));
  if (found) expect(findBrowser()).toBe(join(folder, "bin", found));
  else expect(findBrowser).toThrow("Lorvan needs");
});
