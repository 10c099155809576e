import fs, { mkdtempSync, rmSync } from "node:fs";
import { syncBuiltinESMExports } from "node:module";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { openProfile } from "./openProfile";

test("no runtime gets its profile on a disk where it would empty what it cannot write", () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-profile-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  vi.stubEnv("LORVAN_DATA_FOLDER", folder);
  const setFreeBlocks = (bavail: number) => {
    vi.spyOn(fs, "statfsSync").mockReturnValue({ bavail, bsize: 4096 } as fs.StatsFs);
    syncBuiltinESMExports();
  };
  setFreeBlocks(40_000);
  expect(() => openProfile("Lorvan", "browser")).toThrow("The disk is full");
  setFreeBlocks(50_000);
  expect(openProfile("Lorvan", "browser")).toBe(join(folder, "browser"));
});
