/*
 * Starts the real server as a child process, closes the channel to it and expects it to end by
 * itself. The second case first holds up the making of the database, so that the end surely falls
 * into that time. A file in the temporary folder tells the test when this has begun.
 */
import { fork } from "node:child_process";
import { once } from "node:events";
import { existsSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { expect, onTestFinished, test, vi } from "vitest";
import { findPortForTests } from "../scripts/findPortForTests";
import { testLimitMs } from "../scripts/timeLimitsForTests";

test.each(["at once", "while a new database is made"])("a server ends with a suite that ends %s", async (moment) => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-server-"));
  const [begun, hold] = [join(folder, "begun"), join(folder, "hold.mjs")];
  // Stops the process that makes the database (`node --eval`), which might otherwise be done before the suite ends.
  writeFileSync(
    hold,
    `import { writeFileSync } from "node:fs";
    if (process.execArgv.includes("--eval")) {
      writeFileSync(${JSON.stringify(begun)}, "");
      Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, ${2 * testLimitMs});
    }`,
  );
  // NODE_OPTIONS passes on to the processes that the server starts, so the hold is loaded there
  // too. In the server itself it does nothing, for want of `--eval`.
  const server = fork(resolve("server/main.ts"), {
    // Away from the empty database of this checkout, which it would only copy.
    cwd: folder,
    execArgv: ["--import", import.meta.resolve("tsx")],
    env: {
      ...process.env,
      NODE_OPTIONS: `--import=${pathToFileURL(hold).href}`,
      LORVAN_PORT: String(await findPortForTests()),
      LORVAN_DATA_FOLDER: folder,
    },
    stdio: ["ignore", "ignore", "inherit", "ipc"],
  });
  onTestFinished(() => {
    server.kill("SIGKILL");
    rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
  });
  // The server's own code may not have run yet: main.ts then misses the event and has to notice
  // that it is no longer connected.
  await once(server, "spawn");
  if (moment !== "at once") await vi.waitUntil(() => existsSync(begun));
  server.disconnect();
  // Code and signal: a failure would give 1 in place of 0.
  expect(await once(server, "exit")).toEqual([0, null]);
});
