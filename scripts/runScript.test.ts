import { spawn } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { delimiter, join } from "node:path";
import { describe, expect, onTestFinished, test, vi } from "vitest";

/** Notes what it is asked for. A file "cut-short" or "slow" stands in its way, and with "whole" the suite can be built. */
const standInForNpm = `#!/bin/sh
echo "$1" >> calls
mkdir -p node_modules
if [ -e cut-short ]; then kill -9 $$; fi
if [ -e slow ]; then exec sleep 600; fi
echo {} > node_modules/.package-lock.json
if [ -e whole ]; then
  mkdir -p node_modules/tsx
  echo '{ "exports": { "./esm/api": "./api.mjs" } }' > node_modules/tsx/package.json
  echo 'export const register = () => process.exit();' > node_modules/tsx/api.mjs
fi
`;

/** A checkout whose packages a stand-in for npm installs, which notes what it is asked for. */
function makeCheckout() {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-install-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = (name: string) => join(folder, name);
  mkdirSync(file("scripts"));
  for (const name of ["run.cjs", "runScript.mjs", "inTurn.mjs", "beat.mjs", "writeMark.mjs"])
    copyFileSync(join("scripts", name), join(folder, "scripts", name));
  writeFileSync(file("npm"), standInForNpm, { mode: 0o755 });
  writeFileSync(file("package-lock.json"), "first");
  const run = (...args: string[]) =>
    spawn(process.execPath, [file("scripts/run.cjs"), ...args], {
      // Without the npm that may have started this test.
      env: { ...process.env, npm_execpath: undefined, PATH: folder + delimiter + process.env["PATH"] },
      stdio: ["ignore", "pipe", "ignore"],
    });
  const readCalls = () => (existsSync(file("calls")) ? readFileSync(file("calls"), "utf8").trim().split("\n") : []);
  const start = async (...args: string[]) => {
    const callsBefore = readCalls().length;
    const [exitCode] = await once(run(...args), "exit");
    return [exitCode, ...readCalls().slice(callsBefore)];
  };
  return { file, run, start, readCalls };
}

// On Windows the stand-in would have to be another one.
describe.skipIf(process.platform === "win32")("an installation", () => {
  test("begins anew where one was cut short", async () => {
    const { file, run, start, readCalls } = makeCheckout();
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

    // As a power cut may leave it.
    writeFileSync(file("node_modules/.lorvan-installed"), "\0".repeat(64));
    expect(await start()).toEqual([0, "ci"]);
  });

  test("is waited for by a second start", async () => {
    const { start, readCalls } = makeCheckout();
    expect((await Promise.all([start(), start()])).map(([exitCode]) => exitCode)).toEqual([0, 0]);
    expect(readCalls()).toEqual(["ci"]);
  });

  test("is made once more when the suite cannot be built, and only once", async () => {
    const { start } = makeCheckout();
    // The stand-in brings no packages, so nothing can be built.
    expect(await start("start")).toEqual([1, "ci", "ci"]);
    expect(await start("start")).toEqual([1]);
  });

  test("is made once more each time that a package is damaged", async () => {
    const { file, start } = makeCheckout();
    writeFileSync(file("whole"), "");
    expect(await start("start")).toEqual([0, "ci"]);
    for (let damage = 0; damage < 2; damage++) {
      rmSync(file("node_modules/tsx"), { recursive: true });
      expect(await start("start")).toEqual([0, "ci"]);
    }
  });
});
