import { spawnSync } from "node:child_process";
import fs, { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { openEmbeddedDatabase } from "./openEmbeddedDatabase";

let folder: string;

beforeAll(() => {
  folder = mkdtempSync(join(tmpdir(), "lorvan-accounts-"));
});

afterAll(() => rmSync(folder, { recursive: true }));

test("what was written outlasts a restart, a second server and a killed one", async () => {
  const synced = vi.spyOn(fs, "fsyncSync");
  const first = await openEmbeddedDatabase(folder);
  await first.query("CREATE TABLE notes (name TEXT)");
  synced.mockClear();
  await first.query("INSERT INTO notes VALUES ($1)", ["do"]);
  // Without it the note would be in the system's memory alone, and a power cut could damage the whole store.
  expect(synced).toHaveBeenCalled();
  await expect(openEmbeddedDatabase(folder)).rejects.toThrow("Another account server is using the folder");
  await first.close();

  const address = join(folder, "in-use");
  const holdAndDie = `require("net").createServer().listen(${JSON.stringify(address)}, () => process.kill(process.pid, 9))`;
  spawnSync(process.execPath, ["-e", holdAndDie]);
  expect(fs.existsSync(address)).toBe(true);

  const second = await openEmbeddedDatabase(folder);
  expect(await second.query("SELECT name FROM notes")).toEqual([{ name: "do" }]);
  await second.close();
}, 120_000);
