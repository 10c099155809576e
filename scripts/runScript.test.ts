import { spawn, spawnSync, type SpawnOptions } from "node:child_process";
import { once } from "node:events";
import {
  chmodSync,
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  utimesSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { delimiter, join } from "node:path";
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { testLimitMs } from "./timeLimitsForTests";

/**
 * Notes what it is asked for, and with which server. A file "cut-short" or "slow" stands in its way, and with "whole" the
 * suite can be built.
 */
const standInForNpm = `#!/bin/sh
echo "$1" >> calls
echo "$LORVAN_SERVER" > server
mkdir -p node_modules
if [ -e cut-short ]; then echo half > node_modules/half; kill -9 $$; fi
while [ -e slow ]; do sleep 0.1; done
rm -f node_modules/half
if [ -e whole ]; then
  mkdir -p node_modules/tsx
  echo '{ "exports": { "./esm/api": "./api.mjs" } }' > node_modules/tsx/package.json
  echo 'export const register = () => process.exit();' > node_modules/tsx/api.mjs
fi
`;

/** A user of every Unix, without rights to write. */
const nobody = 65534;

/** A checkout whose packages a stand-in for npm installs, which notes what it is asked for. */
function makeCheckout() {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-install-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // The other login has to see it.
  chmodSync(folder, 0o755);
  const file = (name: string) => join(folder, name);
  for (const name of ["scripts", "protocol"]) mkdirSync(file(name));
  const programs = ["run.cjs", "runScript.mjs", "inTurn.mjs", "identifyFiles.mjs", "reachDisk.mjs"];
  for (const name of [...programs.map((program) => `scripts/${program}`), "protocol/claimAddress.mjs"])
    copyFileSync(name, file(name));
  writeFileSync(file("npm"), standInForNpm, { mode: 0o755 });
  writeFileSync(file("package-lock.json"), "first");
  const run = (args: readonly string[] = [], options: SpawnOptions = {}) =>
    spawn(process.execPath, [file("scripts/run.cjs"), ...args], {
      // Without the npm that may have started this test, and its settings.
      env: {
        ...process.env,
        npm_execpath: undefined,
        LORVAN_SERVER: undefined,
        PATH: folder + delimiter + process.env["PATH"],
      },
      stdio: ["ignore", "pipe", "ignore"],
      ...options,
    });
  const readCalls = () => (existsSync(file("calls")) ? readFileSync(file("calls"), "utf8").trim().split("\n") : []);
  const start = async (...args: string[]) => {
    const callsBefore = readCalls().length;
    const [exitCode] = await once(run(args), "exit");
    return [exitCode, ...readCalls().slice(callsBefore)];
  };
  return { file, run, start, readCalls };
}

// On Windows the stand-in would have to be another one.
describe.skipIf(process.platform === "win32")("an installation", () => {
  test("begins anew where one was cut short, unless all files are still those of the last one", async () => {
    const { file, run, start, readCalls } = makeCheckout();
    writeFileSync(file("cut-short"), "");
    expect(await start()).toEqual([1, "ci"]);
    rmSync(file("cut-short"));
    expect(await start()).toEqual([0, "ci"]);
    expect(await start()).toEqual([0]);

    writeFileSync(file("package-lock.json"), "second");
    // As a developer adds a package.
    writeFileSync(file("node_modules/own"), "");
    writeFileSync(file("slow"), "");
    const interrupted = run();
    await vi.waitUntil(() => readCalls().length === 3);
    interrupted.kill("SIGINT");
    // Its output is closed only when npm has ended too, which would else go on under the feet of the next start.
    interrupted.stdout!.resume();
    expect(await once(interrupted, "close")).toEqual([null, "SIGINT"]);
    expect(readCalls().at(-1)).toBe("install");
    rmSync(file("slow"));
    writeFileSync(file("cut-short"), "");
    expect(await start()).toEqual([1, "install"]);
    rmSync(file("cut-short"));
    expect(await start()).toEqual([0, "ci"]);

    // As a power cut may leave it.
    writeFileSync(file("node_modules/.lorvan-installed"), "\0".repeat(64));
    expect(await start()).toEqual([0, "ci"]);
  });

  test.each([
    { name: ".env", encoding: "utf8" },
    { name: ".env.txt", encoding: "utf16le" },
  ] as const)("begins with the settings in $name", async ({ name, encoding }) => {
    const { file, start } = makeCheckout();
    writeFileSync(file(name), "\uFEFFLORVAN_SERVER=https://music.example.org\r\n", encoding);
    await start();
    expect(readFileSync(file("server"), "utf8")).toBe("https://music.example.org\n");
  });

  test("keeps what was installed by hand, unless it was cut short or a build fails", async () => {
    const { file, start } = makeCheckout();
    const installByHand = () => {
      rmSync(file("node_modules"), { recursive: true, force: true });
      mkdirSync(file("node_modules"));
      writeFileSync(file("node_modules/.package-lock.json"), "{}");
    };
    installByHand();
    expect(await start()).toEqual([0, "install"]);
    expect(await start()).toEqual([0]);

    installByHand();
    writeFileSync(file("cut-short"), "");
    expect(await start()).toEqual([1, "install"]);
    rmSync(file("cut-short"));
    expect(await start()).toEqual([0, "ci"]);

    // As npm leaves them when it is killed while it changes them.
    installByHand();
    mkdirSync(file("node_modules/half"));
    utimesSync(file("node_modules/.package-lock.json"), 1, 1);
    expect(await start()).toEqual([0, "ci"]);

    // Nothing can be built of these packages, so one of them may be damaged. That is still so after other packages came.
    installByHand();
    expect(await start()).toEqual([0, "install"]);
    writeFileSync(file("package-lock.json"), "second");
    expect(await start("start")).toEqual([1, "install", "ci"]);
    expect(await start("start")).toEqual([1]);
  });

  test("is waited for by a second start, whose login may not write", async () => {
    const { file, run, start, readCalls } = makeCheckout();
    writeFileSync(file("slow"), "");
    const first = start();
    await vi.waitUntil(() => readCalls().length === 1);
    // Only root may start a program for another login, which may not reach every Node.
    const canChange = spawnSync(process.execPath, ["--version"], { uid: nobody }).status === 0;
    const second = run([], canChange ? { uid: nobody } : {});
    const [told] = (await once(second.stdout!, "data")) as [Buffer];
    expect(told.toString()).toContain("Another start is at work here");
    rmSync(file("slow"));
    expect(await once(second, "exit")).toEqual([0, null]);
    expect(await first).toEqual([0, "ci"]);
  });

  test("ends with a start that is killed", async () => {
    const { file, run } = makeCheckout();
    writeFileSync(
      file("npm-cli.js"),
      `require("fs").writeFileSync("calls", ""); setTimeout(() => {}, ${2 * testLimitMs});`,
    );
    const killed = run([], { env: { ...process.env, npm_execpath: file("npm-cli.js") } });
    await vi.waitUntil(() => existsSync(file("calls")));
    killed.kill("SIGKILL");
    killed.stdout!.resume();
    // Its output is closed when npm has ended too.
    await once(killed, "close");
  });

  test("is not made again for a mistake in the code, but each time that a package is damaged", async () => {
    const { file, start } = makeCheckout();
    // The stand-in brings no packages, so nothing can be built.
    expect(await start("start")).toEqual([1, "ci"]);
    expect(await start("start")).toEqual([1]);

    writeFileSync(file("whole"), "");
    writeFileSync(file("package-lock.json"), "second");
    expect(await start("start")).toEqual([0, "install"]);
    for (let damage = 0; damage < 2; damage++) {
      rmSync(file("node_modules/tsx"), { recursive: true });
      expect(await start("start")).toEqual([0, "ci"]);
    }
  });
});
