/*
 * Runs `nameStore` and `checkStoreName` against a temporary data folder, as a server and then a
 * command on the same computer would.
 */
import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { readSettings } from "../settings";
import { checkStoreName, nameStore } from "./storeName";

const server = "https://music.example.org";

// `served` is the name a server has left in the folder, if any ran there; `named` is the one the
// command is given, and falls back to `server`.
test.each([
  { computer: "of the server", served: server, isRefused: false },
  { computer: "of a class, which has accounts from before", served: undefined, isRefused: true },
  { computer: "that was the server of another name", served: "https://old.example.org", isRefused: true },
  { computer: "with PostgreSQL", served: undefined, databaseUrl: "postgres://localhost/lorvan", isRefused: false },
  { computer: "with a server of its own", served: undefined, named: "", isRefused: false },
])("a command is refused on a computer $computer: $isRefused", ({ served, named = server, databaseUrl, isRefused }) => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-store-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // Present in every case, so a folder of accounts alone does not decide the outcome.
  mkdirSync(join(folder, "accounts"));
  const read = (name: string) =>
    readSettings({ LORVAN_SERVER: name, LORVAN_DATA_FOLDER: folder, DATABASE_URL: databaseUrl });
  if (served) nameStore(read(served));
  // Wrapped in a function, because `toThrow` has to make the call itself.
  const check = () => checkStoreName(read(named));
  if (isRefused) expect(check).toThrow(`The accounts of ${server} are not in ${folder}`);
  else expect(check).not.toThrow();
});
