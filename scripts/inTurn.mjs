import { mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { Worker } from "node:worker_threads";

// Plain JavaScript on Node's own modules, because the packages are installed in turn too.

const beatMs = 1000;
const lookMs = 200;
/**
 * After a power cut, another program may have the number of the process that was at work. It gives no beat. Counted in
 * looks: a computer that has slept would otherwise take everybody for silent.
 */
const mostSilentLooks = 50;

/**
 * Does work on files that all starts from this checkout share. Whoever comes meanwhile waits here until it is done.
 *
 * @template Result
 * @param {string} lock the file that tells others of the work
 * @param {() => Promise<Result>} work
 * @returns {Promise<Result>}
 */
export async function inTurn(lock, work) {
  await take(lock);
  const beat = new Worker(new URL("beat.mjs", import.meta.url), { workerData: { lock, beatMs }, execArgv: [] });
  beat.unref();
  try {
    return await work();
  } finally {
    void beat.terminate();
    rmSync(lock, { force: true });
  }
}

/** @param {string} lock */
async function take(lock) {
  mkdirSync(dirname(lock), { recursive: true });
  let lastBeat = 0;
  let silentLooks = 0;
  for (let isTold = false; ;) {
    try {
      return writeFileSync(lock, String(process.pid), { flag: "wx" });
    } catch (error) {
      if (/** @type {NodeJS.ErrnoException} */ (error).code !== "EEXIST") throw error;
    }
    const beat = statSync(lock, { throwIfNoEntry: false })?.mtimeMs;
    if (beat === undefined) continue;
    silentLooks = beat === lastBeat ? silentLooks + 1 : 0;
    lastBeat = beat;
    if (!isRunning(lock) || silentLooks > mostSilentLooks) {
      rmSync(lock, { force: true });
      continue;
    }
    if (!isTold) console.log("Another start is at work here. This one goes on as soon as that is done…");
    isTold = true;
    await sleep(lookMs);
  }
}

/** @param {string} lock */
function isRunning(lock) {
  try {
    return process.kill(Number(readFileSync(lock, "utf8")), 0);
  } catch (error) {
    // The process of another user may not be asked, but it is there.
    return /** @type {NodeJS.ErrnoException} */ (error).code === "EPERM";
  }
}
