import type { ConsoleMessage, Locator, Page } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";
import { testLimitMs } from "../scripts/timeLimitsForTests";
import { startSuite, type Suite } from "./startSuite";

/** One step, such as the start of a window, may be as much work as a whole test of another kind. */
export const stepTimeoutMs = testLimitMs;
const journeyTimeoutMs = 5 * testLimitMs;

/** A test with a suite of its own. It also fails on an error in any of the windows that it opens. */
export function journey(name: string, walk: (open: Suite["open"]) => Promise<void>): void {
  test(name, { timeout: journeyTimeoutMs }, async () => {
    const suite = await startSuite();
    onTestFinished(() => suite.end());
    const errors: string[] = [];
    try {
      await walk(async (profile) => {
        const host = await suite.open(profile);
        host.page.context().setDefaultTimeout(stepTimeoutMs);
        await collectErrors(host.page, errors);
        return host;
      });
    } finally {
      // Also after a step that failed, which they may explain.
      expect.soft(errors, "errors in the page").toEqual([]);
    }
  });
}

/** Another window sends its changes by itself, and this one cannot see when that is done. */
export async function refreshUntil(page: Page, awaited: Locator): Promise<void> {
  const hasArrived = async () => {
    if (await awaited.isVisible()) return true;
    await page.keyboard.press("ControlOrMeta+r");
    return false;
  };
  await expect.poll(hasArrived, { timeout: stepTimeoutMs, interval: 1000 }).toBe(true);
}

/** Collects all errors from the page's start on: those that are thrown, and those that it catches and logs. */
async function collectErrors(page: Page, errors: string[]): Promise<void> {
  const noteThrown = (error: Error) => errors.push(error.stack ?? error.message);
  const noteLogged = (message: ConsoleMessage) => {
    // The browser logs every request that fails, and a journey may cut the network.
    if (message.type() === "error" && !message.text().includes("net::ERR_")) errors.push(message.text());
  };
  page.on("pageerror", noteThrown).on("console", noteLogged);
  (await page.pageErrors()).forEach(noteThrown);
  (await page.consoleMessages()).forEach(noteLogged);
}
