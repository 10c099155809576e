import { rename } from "node:fs/promises";
import { setTimeout as sleep } from "node:timers/promises";

const LONGEST_WAIT_MS = 5000;

/** Windows refuses to rename what a virus scanner is reading, which it does with fresh files for a moment. */
export async function renamePatiently(from: string, to: string): Promise<void> {
  const endMs = Date.now() + LONGEST_WAIT_MS;
  for (;;) {
    try {
      return await rename(from, to);
    } catch (error) {
      const isHeld = ["EPERM", "EACCES", "EBUSY"].includes((error as NodeJS.ErrnoException).code ?? "");
      if (!isHeld || Date.now() > endMs) throw error;
      await sleep(50);
    }
  }
}
