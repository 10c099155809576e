import { mkdirSync, readFileSync, rmSync, statSync, utimesSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";

// Plain JavaScript on Node's own modules, because the packages are installed in turn too.

const beatMs = 1000;
/** After a power cut, another program may have the number of the process that was at work. It gives no beat. */
const silentAfterMs = 10_000;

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
  const beat = setInterval(() => {
    try {
      utimesSync(lock, new Date(), new Date());
    } catch {
      // Somebody has deleted the whole folder.
    }
  }, beatMs);
  try {
    return await work();
  } finally {
    clearInterval(beat);
    rmSync(lock, { force: true });
  }
}

/** @param {string} lock */
async function take(lock) {
  mkdirSync(dirname(lock), { recursive: true });
  let lastBeat = 0;
  let heardMs = 0;
  for (let isTold = false; ;) {
    try {
      return writeFileSync(lock, String(process.pid), { flag: "wx" });
    } catch (error) {
      if (/** @type {NodeJS.ErrnoException} */ (error).code !== "EEXIST") throw error;
    }
    const beat = statSync(lock, { throwIfNoEntry: false })?.mtimeMs;
    if (beat === undefined) continue;
    if (beat !== lastBeat) [lastBeat, heardMs] = [beat, performance.now()];
    if (!isRunning(lock) || performance.now() - heardMs > silentAfterMs) {
      rmSync(lock, { force: true });
      continue;
    }
    if (!isTold) console.log("Another start is at work here. This one goes on as soon as that is done…");
    isTold = true;
    await sleep(beatMs / 5);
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
