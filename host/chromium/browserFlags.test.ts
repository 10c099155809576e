import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { browserFlags } from "./browserFlags";

test("the window has its first size until the browser remembers the user's", () => {
  const profile = mkdtempSync(join(tmpdir(), "lorvan-profile-"));
  onTestFinished(() => rmSync(profile, { recursive: true }));
  const start = () => browserFlags("Lorvan", profile, { width: 1690, height: 940 });
  expect(start()).toContain("--window-size=1690,940");
  expect(start()).toContain("--window-size=1690,940");

  const preferences = join(profile, "Default", "Preferences");
  const browser = { app_window_placement: { "_data:text/html": { left: 0, right: 1400 } } };
  writeFileSync(preferences, JSON.stringify({ ...JSON.parse(readFileSync(preferences, "utf8")), browser }));
  expect(start().join()).not.toContain("--window-size");
});
