import type { Page } from "playwright-core";
import { button } from "./navigation";
import { tapWithClicks } from "./playWell";

export const tapsNeeded = 12;

/** Goes through the calibration before the first tapping drill. */
export async function calibrate(page: Page): Promise<void> {
  // The introduction is not skipped: it ends only when the clicks sound, and taps before them would be of no use.
  await page.getByText("Tap the button…").waitFor();
  await tapWithClicks(page, tapsNeeded);
  await button(page, "Finish").click();
}
