import { setTimeout as sleep } from "node:timers/promises";

/**
 * A script that asks the page whether its window can close. The page cancels the event while the user's last changes are on
 * their way to the server.
 */
export const canClose = `dispatchEvent(new Event("hostclosing", { cancelable: true }))`;

/** A server that does not answer keeps no window open for longer. */
const longestWaitMs = 3000;
const stepMs = 100;

/** Resolves when the page has sent what was changed in it. `ask` runs `canClose` there. */
export async function letPageFinish(ask: () => Promise<unknown>): Promise<void> {
  const timeIsUp = runOutOfTime();
  // A page that has crashed never answers, or fails to.
  const askOnce = () => Promise.race([ask().catch(() => true), timeIsUp]);
  while ((await askOnce()) === false) await sleep(20);
}

/** In steps: after a standstill of the machine, a single timer would end before the page could go on. */
async function runOutOfTime(): Promise<true> {
  for (let waitedMs = 0; waitedMs < longestWaitMs; waitedMs += stepMs) await sleep(stepMs, undefined, { ref: false });
  return true;
}
