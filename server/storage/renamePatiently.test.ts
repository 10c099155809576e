/*
 * Checks both sides of `renamePatiently`: it tries again after errors that pass, and gives up at
 * once on others.
 */
import { mkdtemp, readdir, rename, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { renamePatiently } from "./renamePatiently";

// With `spy`, the real functions still run unless a test overrides them.
vi.mock("node:fs/promises", { spy: true });

test("what a virus scanner holds is renamed as soon as it is free, and what is missing is an error at once", async () => {
  const folder = await mkdtemp(join(tmpdir(), "lorvan-rename-"));
  onTestFinished(() => rm(folder, { recursive: true }));
  await writeFile(join(folder, "new"), "");
  // Each rejection serves one call, so the third attempt reaches the real rename.
  for (const code of ["EPERM", "EBUSY"]) vi.mocked(rename).mockRejectedValueOnce(Object.assign(new Error(), { code }));
  await renamePatiently(join(folder, "new"), join(folder, "finished"));
  expect(await readdir(folder)).toEqual(["finished"]);

  // The file has already moved, so the real rename now fails with ENOENT.
  vi.mocked(rename).mockClear();
  await expect(renamePatiently(join(folder, "new"), join(folder, "finished"))).rejects.toThrow("ENOENT");
  expect(rename).toHaveBeenCalledOnce();
});
