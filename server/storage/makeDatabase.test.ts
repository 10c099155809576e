import fs, {
  chmodSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  statSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { emptyDatabase, makeEmptyDatabase } from "./makeDatabase";
import { openEmbeddedDatabase } from "./openEmbeddedDatabase";

/** In a folder where no suite was ever made. */
beforeEach(() => {
  const [folder, checkout] = [mkdtempSync(join(tmpdir(), "lorvan-made-")), process.cwd()];
  process.chdir(folder);
  return () => {
    process.chdir(checkout);
    rmSync(folder, { recursive: true });
  };
});

test("a first start copies the empty database of its own engine, as a whole or not at all", async () => {
  const ofEarlierEngine = join(emptyDatabase, "..", "0.0.1");
  mkdirSync(ofEarlierEngine, { recursive: true });
  await makeEmptyDatabase();
  expect(existsSync(ofEarlierEngine)).toBe(false);
  // Others may use this suite too, and would find in their accounts what one of them had written here.
  if (process.platform !== "win32") expect(statSync(join(emptyDatabase, "PG_VERSION")).mode & 0o022).toBe(0);

  const open = () => openEmbeddedDatabase("accounts", () => {});
  const listDatabases = () => readdirSync("accounts").filter((name) => name.includes("database"));
  writeFileSync(join(emptyDatabase, "mark"), "");
  // As whoever owns the suite may protect it.
  chmodSync(join(emptyDatabase, "PG_VERSION"), 0o444);
  vi.spyOn(fs, "fsyncSync").mockImplementationOnce(() => {
    throw new Error("cut short");
  });
  await expect(open()).rejects.toThrow();
  expect(listDatabases()).not.toContain("database");

  const database = await open();
  await database.query("CREATE TABLE notes (name TEXT)");
  await database.close();
  expect(listDatabases()).toEqual(["database"]);
  expect(existsSync("accounts/database/mark")).toBe(true);
  expect(statSync("accounts/database/PG_VERSION").mode & 0o200).toBe(0o200);
});

test("an engine that fails, as where memory is short, keeps no suite from starting", async () => {
  const { execPath } = process;
  onTestFinished(() => void (process.execPath = execPath));
  process.execPath = "missing";
  const told = vi.spyOn(console, "warn").mockImplementation(() => {});
  await makeEmptyDatabase();
  expect(told).toHaveBeenCalledOnce();
  expect(existsSync(emptyDatabase)).toBe(false);
});
