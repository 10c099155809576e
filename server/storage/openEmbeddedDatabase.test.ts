/*
 * Runs the embedded database on real files in a temporary folder and checks what survives trouble.
 * One test follows a note through a close, a refused second opening and a claim left by a killed
 * process; the other makes the log unwritable, then damages the files. Both share `folder` and the
 * `onBreakdown` spy, and the second works in a subfolder of its own.
 */
import { spawnSync } from "node:child_process";
import fs, { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { openEmbeddedDatabase } from "./openEmbeddedDatabase";

let folder: string;
/**
 * The second test counts calls from zero, so nothing in the first may cause a breakdown.
 */
const onBreakdown = vi.fn();

beforeAll(() => {
  folder = mkdtempSync(join(tmpdir(), "lorvan-accounts-"));
});

afterAll(() => rmSync(folder, { recursive: true }));

test("what was written outlasts a restart, a second server and a killed one", async () => {
  // Kept from before the spy, so that the replacement can reach the real function without calling
  // itself.
  const { fsyncSync } = fs;
  const synced = vi.spyOn(fs, "fsyncSync").mockImplementation((file) => {
    // As Windows does.
    if (fs.fstatSync(file).isDirectory()) throw Object.assign(new Error("not permitted"), { code: "EPERM" });
    fsyncSync(file);
  });
  const first = await openEmbeddedDatabase(folder, onBreakdown);
  const made = fs.readdirSync(join(folder, "database"), { recursive: true, withFileTypes: true });
  // At least one sync for each file made, since syncs of folders are refused here.
  expect(synced.mock.calls.length).toBeGreaterThanOrEqual(made.filter((entry) => entry.isFile()).length);
  await first.query("CREATE TABLE notes (name TEXT)");
  synced.mockClear();
  await first.query("INSERT INTO notes VALUES ($1)", ["do"]);
  // Without it the note would be in the system's memory alone, and a power cut could damage the whole store.
  expect(synced).toHaveBeenCalled();
  // The claim holds even within one process, and the refused attempt leaves `first` able to close
  // normally.
  await expect(openEmbeddedDatabase(folder, onBreakdown)).rejects.toThrow("Another account server is using the folder");
  await first.close();

  // On Windows the claim is no file that could stay behind.
  if (process.platform !== "win32") {
    const address = join(folder, "in-use");
    // Signal 9 gives the child no chance to remove its socket, so the file stays and the next
    // opening has to get past it.
    const holdAndDie = `require("net").createServer().listen(${JSON.stringify(address)}, () => process.kill(process.pid, 9))`;
    spawnSync(process.execPath, ["-e", holdAndDie]);
    expect(fs.existsSync(address)).toBe(true);
  }

  const second = await openEmbeddedDatabase(folder, onBreakdown);
  expect(await second.query("SELECT name FROM notes")).toEqual([{ name: "do" }]);
  await second.close();
});

test("a log that cannot be written ends the engine's work, and what was committed is there when it opens again", async () => {
  const files = join(folder, "full");
  const first = await openEmbeddedDatabase(files, onBreakdown);
  await first.query("CREATE TABLE notes (name TEXT PRIMARY KEY)");
  await first.query("INSERT INTO notes VALUES ('do')");
  // A statement that breaks a rule of the table fails alone and is no breakdown.
  await expect(first.query("INSERT INTO notes VALUES ('do')")).rejects.toThrow("duplicate key");
  expect(onBreakdown).not.toHaveBeenCalled();

  const { writeSync } = fs;
  const full = vi.spyOn(fs, "writeSync").mockImplementation(((file: number, ...rest: [string]) => {
    // Descriptors 0 to 2 are the standard streams, which must keep working for the test's own
    // output.
    if (file <= 2) return writeSync(file, ...rest);
    throw Object.assign(new Error("no space left on device"), { code: "ENOSPC" });
  }) as typeof writeSync);
  await expect(first.transaction((queries) => queries.query("INSERT INTO notes VALUES ('re')"))).rejects.toThrow();
  full.mockRestore();
  // Writing works again by now, yet the engine stays broken until it is opened anew.
  await expect(first.query("SELECT 1")).rejects.toThrow();
  expect(onBreakdown).toHaveBeenCalledOnce();
  await first.close();

  const second = await openEmbeddedDatabase(files, onBreakdown);
  expect(await second.query("SELECT name FROM notes")).toEqual([{ name: "do" }]);
  await second.close();

  writeFileSync(join(files, "database", "global", "pg_control"), "torn");
  await expect(openEmbeddedDatabase(files, onBreakdown)).rejects.toThrow(`The accounts in ${files} cannot be read`);
});
