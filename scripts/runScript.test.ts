import { spawn } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { delimiter, join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";

/** Notes what it is asked for. A file "cut-short" or "slow" stands in its way. */
const standInForNpm = `#!/bin/sh
echo "$1" >> calls
mkdir -p node_modules
if [ -e cut-short ]; then kill -9 $$; fi
if [ -e slow ]; then exec sleep 600; fi
echo {} > node_modules/.package-lock.json
`;

// On Windows the stand-in would have to be another one.
test.skipIf(process.platform === "win32")("a start begins anew where an installation was cut short", async () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-install-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = (name: string) => join(folder, name);
  mkdirSync(file("scripts"));
  for (const name of ["scripts/run.cjs", "scripts/runScript.mjs"]) copyFileSync(name, file(name));
  writeFileSync(file("npm"), standInForNpm, { mode: 0o755 });
  writeFileSync(file("package-lock.json"), "first");
  const run = () =>
    spawn(process.execPath, [file("scripts/run.cjs")], {
      env: { ...process.env, PATH: folder + delimiter + process.env["PATH"] },
      stdio: ["ignore", "pipe", "ignore"],
    });
  const readCalls = () => (existsSync(file("calls")) ? readFileSync(file("calls"), "utf8").trim().split("\n") : []);
  const start = async () => {
    const callsBefore = readCalls().length;
    const [exitCode] = await once(run(), "exit");
    return [exitCode, ...readCalls().slice(callsBefore)];
  };

  writeFileSync(file("cut-short"), "");
  expect(await start()).toEqual([1, "ci"]);
  rmSync(file("cut-short"));
  expect(await start()).toEqual([0, "ci"]);
  expect(await start()).toEqual([0]);

  writeFileSync(file("package-lock.json"), "second");
  writeFileSync(file("slow"), "");
  const interrupted = run();
  await vi.waitUntil(() => readCalls().length === 3);
  interrupted.kill("SIGINT");
  // Its output is closed only when npm has ended too, which would else go on under the feet of the next start.
  interrupted.stdout.resume();
  expect(await once(interrupted, "close")).toEqual([null, "SIGINT"]);
  expect(readCalls().at(-1)).toBe("install");
  rmSync(file("slow"));
  expect(await start()).toEqual([0, "ci"]);
});
