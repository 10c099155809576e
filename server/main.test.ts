import { fork } from "node:child_process";
import { once } from "node:events";
import { mkdirSync, mkdtempSync, readdirSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { findFreePort } from "../scripts/findFreePort";

test.each(["at once", "while a new database is made"])("a server ends with a suite that ends %s", async (moment) => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-server-"));
  const accounts = join(folder, "accounts");
  mkdirSync(accounts);
  const server = fork(resolve("server/main.ts"), {
    // Away from the empty database of this checkout, which it would only copy.
    cwd: folder,
    execArgv: ["--import", import.meta.resolve("tsx")],
    env: { ...process.env, LORVAN_PORT: String(await findFreePort()), LORVAN_DATA_FOLDER: folder },
    stdio: ["ignore", "ignore", "inherit", "ipc"],
  });
  onTestFinished(() => {
    server.kill("SIGKILL");
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
  });
  await once(server, "spawn");
  if (moment !== "at once") await vi.waitUntil(() => readdirSync(accounts).join().includes("new-database"));
  server.disconnect();
  expect(await once(server, "exit")).toEqual([0, null]);
  // Nobody needs its database any more.
  expect(readdirSync(accounts)).not.toContain("database");
});
