import { createHash } from "node:crypto";
import { mkdirSync, rmdirSync, rmSync, statSync } from "node:fs";
import { connect, createServer, type Server } from "node:net";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";

/** The longest socket address that every system takes whole; a longer one is cut off without a word. */
const LONGEST_ADDRESS = 100;
/** Clearing away takes an instant, so a guard of this age belongs to a process that was killed meanwhile. */
const ABANDONED_AFTER_MS = 5000;

/**
 * Claims a folder for this process until the claim is closed; resolves to nothing when another process holds it. The
 * claim is a socket and not a file with a process number: the system ends it with its holder, however that dies, and
 * no later process can be taken for the holder.
 */
export async function claimFolder(folder: string): Promise<Server | undefined> {
  const address =
    process.platform === "win32"
      ? `\\\\.\\pipe\\lorvan-${createHash("sha256").update(folder).digest("hex")}`
      : join(folder, "in-use");
  if (Buffer.byteLength(address) > LONGEST_ADDRESS) {
    throw new Error(`The path of the folder ${folder} is too long: name a shorter one in LORVAN_DATA_FOLDER.`);
  }
  for (;;) {
    const claim = await listenAt(address);
    if (claim) return claim;
    if (await isHeld(address)) return undefined;
    await clearAway(address);
  }
}

function listenAt(address: string): Promise<Server | undefined> {
  return new Promise((resolve, reject) => {
    const claim = createServer((visitor) => visitor.destroy());
    claim.once("error", (error: NodeJS.ErrnoException) => {
      if (error.code === "EADDRINUSE") resolve(undefined);
      else reject(error);
    });
    claim.listen(address, () => resolve(claim)).unref();
  });
}

function isHeld(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const visitor = connect(address);
    visitor.once("connect", () => {
      visitor.destroy();
      resolve(true);
    });
    visitor.once("error", () => resolve(false));
  });
}

/** Removes the socket of a killed holder. One process at a time: two at once could remove each other's new claim. */
async function clearAway(address: string): Promise<void> {
  const guard = `${address}.clearing`;
  try {
    mkdirSync(guard);
  } catch {
    const since = statSync(guard, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    if (Date.now() - since > ABANDONED_AFTER_MS) rmdirSync(guard);
    await sleep(20);
    return;
  }
  if (!(await isHeld(address))) rmSync(address, { force: true });
  rmdirSync(guard);
}
