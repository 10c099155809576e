/*
 * Checks how much free space a profile folder asks for, with a faked `statfsSync`.
 */
import fs, { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { syncBuiltinESMExports } from "node:module";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { openProfile } from "./openProfile";

test("a disk needs room for a new profile, and later only for what a start writes", () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-profile-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  vi.stubEnv("LORVAN_DATA_FOLDER", folder);
  const setFreeBlocks = (bavail: number) => {
    vi.spyOn(fs, "statfsSync").mockReturnValue({ bavail, bsize: 4096 } as fs.StatsFs);
    // `openProfile` imports `statfsSync` by name, and that binding follows the spy only after this
    // call.
    syncBuiltinESMExports();
  };
  const profile = join(folder, "browser");
  // 50,000 blocks of 4096 bytes are 204.8 MB, less than 220. The second try must fail too, since
  // the folder left by the first is still empty.
  setFreeBlocks(50_000);
  for (const _start of [1, 2]) expect(() => openProfile("Lorvan", "browser")).toThrow("The disk is full");
  setFreeBlocks(60_000);
  expect(openProfile("Lorvan", "browser")).toBe(profile);
  writeFileSync(join(profile, "Local State"), "");
  // With a file in the folder 20 MB are enough: 6000 blocks are 24.6 MB, 4000 only 16.4.
  setFreeBlocks(6000);
  expect(openProfile("Lorvan", "browser")).toBe(profile);
  setFreeBlocks(4000);
  expect(() => openProfile("Lorvan", "browser")).toThrow("The disk is full");
});
