import type { Page } from "playwright-core";
import { button } from "./navigation";
import { tapWithClicks } from "./playWell";

const tapsNeeded = 12;

/** Goes through the calibration before the first tapping drill. */
export async function calibrate(page: Page): Promise<void> {
  await tapUntilMeasured(page);
  await button(page, "Finish").click();
}

/** Taps when the calibration asks for it, and again after a standstill of the machine. */
export async function tapUntilMeasured(page: Page): Promise<void> {
  do {
    // The introduction is not skipped: it ends only when the clicks sound, and taps before them would be of no use.
    await page.getByText("Tap the button…").waitFor();
  } while (!(await tapWithClicks(page, tapsNeeded)));
}
