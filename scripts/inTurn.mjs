import { createHash } from "node:crypto";
import { mkdirSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { askAddress, claimAddress } from "../protocol/claimAddress.mjs";

// Plain JavaScript on Node's own modules, because the packages are installed in turn too.

const folder = "dist";
const lookMs = 200;

/**
 * Does work on files that all starts from this clone share, one start at a time (a mutex between processes). Whoever
 * comes meanwhile waits until it is done, and then needs no right to write, because nothing is due any more.
 *
 * @param {() => boolean} isDue
 * @param {() => Promise<void>} work
 */
export async function inTurn(isDue, work) {
  const name = `lorvan-${createHash("sha256").update(resolve(folder)).digest("hex").slice(0, 16)}`;
  const elsewhere = join(tmpdir(), name);
  // As the folder is called from here: the address of a socket has to be short.
  let address = process.platform === "win32" ? `\\\\.\\pipe\\${name}` : join(folder, "at-work");
  for (let isTold = false; isDue();) {
    mkdirSync(folder, { recursive: true });
    const claiming = claimAddress(address, () => "", { readableAll: true, writableAll: true });
    const turn = await claiming.catch((/** @type {NodeJS.ErrnoException} */ error) => {
      const mayWrite = !["EACCES", "EROFS", "ENOSPC", "EDQUOT"].includes(error.code ?? "");
      // Folders that are shared with another system often hold no sockets, and each kind says so with a code of its own.
      if (mayWrite && address !== elsewhere) address = elsewhere;
      else if (isDue()) throw Object.assign(error, { path: folder });
    });
    if (turn) {
      try {
        // Whoever was at work before may have done it.
        if (isDue()) await work();
        return;
      } finally {
        turn.close();
      }
    }
    while ((await askAddress(address)) !== undefined) {
      if (!isTold) console.log("Another start is at work here. This one goes on as soon as that is done…");
      isTold = true;
      await sleep(lookMs);
    }
  }
}
