import { mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { connect, createServer } from "node:net";
import { dirname } from "node:path";
import { text } from "node:stream/consumers";
import { setTimeout as sleep } from "node:timers/promises";

// Plain JavaScript on Node's own modules, because the packages are installed under a claim too.

/** Clearing away takes an instant, so a guard of this age belongs to a process that was killed meanwhile. */
const ABANDONED_AFTER_MS = 5000;
const NEW_SOCKET_MS = 100;
/** A holder that has not answered by now may be suspended. */
const WAKE_AFTER_S = 2;
/** The holder may be opening its database, and answers nobody meanwhile. */
const LONGEST_ANSWER_S = 10;

class SilentHolder extends Error {}

/**
 * Claims the address of a socket for this process until the claim is closed; resolves to nothing when another process
 * holds it. A socket and not a file with a process number: the system ends it with its holder, however that dies, and no
 * later process can be taken for the holder.
 *
 * @param {string} address
 * @param {(question: string) => string | undefined} answer what `askAddress` gets; without one, it waits until this process ends
 * @param {{ readableAll?: boolean, writableAll?: boolean }} [rights] let other logins of this machine ask too
 * @returns {Promise<import("node:net").Server | undefined>}
 */
export async function claimAddress(address, answer, rights) {
  for (;;) {
    const claim = await listenAt(address, answer, rights);
    if (claim) {
      leaveNumber(address);
      wakeAllTogether(claim);
      return claim;
    }
    if (await isHeld(address)) return undefined;
    await clearAway(address);
  }
}

/**
 * Resolves to the answer of whoever holds an address, and to nothing when nobody does. A holder that was suspended is
 * woken. Throws when it stays silent all the same, or belongs to another login that lets nobody ask.
 *
 * @param {string} address
 * @param {string} question one line
 * @returns {Promise<string | undefined>}
 */
export async function askAddress(address, question = "") {
  const visitor = connect(address);
  let waitedS = 0;
  // Second by second: after a standstill of the machine, one long timer would end before an answer that is there is read.
  const waiting = setInterval(() => {
    waitedS++;
    if (waitedS === WAKE_AFTER_S) wake(address);
    if (waitedS === LONGEST_ANSWER_S) visitor.destroy(new SilentHolder(explainSilence(address)));
  }, 1000);
  // Not ended: Windows' pipes close for both directions at once, and the answer would be lost.
  visitor.write(`${question}\n`);
  try {
    return await text(visitor);
  } catch (error) {
    if (error instanceof SilentHolder) throw error;
    if (/** @type {NodeJS.ErrnoException} */ (error).code === "EACCES")
      throw Object.assign(/** @type {Error} */ (error), { path: dirname(address) });
    return undefined;
  } finally {
    clearInterval(waiting);
  }
}

/**
 * @param {string} address
 * @param {(question: string) => string | undefined} answer
 * @param {{ readableAll?: boolean, writableAll?: boolean }} [rights]
 * @returns {Promise<import("node:net").Server | undefined>}
 */
function listenAt(address, answer, rights) {
  return new Promise((resolve, reject) => {
    const claim = createServer((visitor) => {
      let question = "";
      visitor.setEncoding("utf8").on("data", (part) => {
        question += part;
        if (!question.endsWith("\n")) return;
        const told = answer(question.slice(0, -1));
        if (told !== undefined) visitor.end(told);
      });
      // Most only look whether somebody is there, and are gone again.
      visitor.on("error", () => {});
    });
    claim.once("error", (/** @type {NodeJS.ErrnoException} */ error) => {
      if (error.code === "EADDRINUSE") resolve(undefined);
      else reject(error);
    });
    claim.listen({ path: address, ...rights }, () => resolve(claim)).unref();
  });
}

/**
 * @param {string} address
 * @returns {Promise<boolean>}
 */
function isHeld(address) {
  return new Promise((resolve) => {
    const visitor = connect(address);
    visitor.once("connect", () => {
      visitor.destroy();
      resolve(true);
    });
    // Somebody of another login may be there who has not let others in yet.
    visitor.once("error", (/** @type {NodeJS.ErrnoException} */ error) => resolve(error.code === "EACCES"));
  });
}

/**
 * Removes the socket of a killed holder. One process at a time: two at once could remove each other's new claim.
 *
 * @param {string} address
 */
async function clearAway(address) {
  // Windows' pipes end with their holder.
  if (process.platform === "win32") return;
  const guard = `${address}.clearing`;
  try {
    mkdirSync(guard);
  } catch (error) {
    if (/** @type {NodeJS.ErrnoException} */ (error).code !== "EEXIST") throw error;
    const since = statSync(guard, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    // Either way: the clock may have been ahead when it was made.
    if (Math.abs(Date.now() - since) > ABANDONED_AFTER_MS) rmSync(guard, { recursive: true, force: true });
    await sleep(20);
    return;
  }
  if (!(await isHeld(address))) {
    // A new socket refuses visitors for an instant.
    await sleep(NEW_SOCKET_MS);
    if (!(await isHeld(address))) rmSync(address, { force: true });
  }
  rmSync(guard, { recursive: true, force: true });
}

/** @param {string} address */
const numberFile = (address) => `${address}.pid`;

/**
 * Leaves the number of the holder, who cannot tell it while suspended. Windows keeps no file beside a pipe, and has no
 * Ctrl+Z.
 *
 * @param {string} address
 */
function leaveNumber(address) {
  try {
    writeFileSync(numberFile(address), String(process.pid));
  } catch {
    // On a full disk, for one. Then a silent holder stays without a name.
  }
}

/** @param {string} address */
function readNumber(address) {
  try {
    return Number(readFileSync(numberFile(address), "utf8"));
  } catch {
    return 0;
  }
}

/** @param {string} address */
function wake(address) {
  const holder = readNumber(address);
  try {
    // Harmless to one that is only busy. To 0, it would go to ourselves.
    if (holder > 0) process.kill(holder, "SIGCONT");
  } catch {
    // It belongs to another login.
  }
}

/** @param {string} address */
function explainSilence(address) {
  const place = readNumber(address) ? `process ${readNumber(address)}` : "another process";
  return `Lorvan is already at work in ${place}, which does not answer. Perhaps it was suspended: let it go on, or end it and start again.`;
}

/**
 * Ctrl+Z suspends a holder with all that it has started, and whoever needs its answer wakes only the holder itself.
 *
 * @param {import("node:net").Server} claim
 */
function wakeAllTogether(claim) {
  let lastMs = 0;
  const wakeOthers = () => {
    // This signal comes back to us, and other holders among them pass it on too.
    if (Date.now() - lastMs < 1000) return;
    lastMs = Date.now();
    process.kill(0, "SIGCONT");
  };
  process.on("SIGCONT", wakeOthers);
  claim.once("close", () => process.off("SIGCONT", wakeOthers));
}
