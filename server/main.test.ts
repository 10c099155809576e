import { fork } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { findFreePort } from "../scripts/findFreePort";

test("a server does not outlive a suite that ends while it starts", async () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-server-"));
  const server = fork("server/main.ts", {
    execArgv: ["--import", "tsx"],
    env: { ...process.env, LORVAN_PORT: String(await findFreePort()), LORVAN_DATA_FOLDER: folder },
    stdio: ["ignore", "ignore", "inherit", "ipc"],
  });
  onTestFinished(() => {
    server.kill("SIGKILL");
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
  });
  await once(server, "spawn");
  server.disconnect();
  expect(await once(server, "exit")).toEqual([0, null]);
});
