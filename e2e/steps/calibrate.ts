import type { Page } from "playwright-core";
import { button } from "./navigation";

const tapsNeeded = 12;

/** Goes through the calibration before the first tapping drill. Every tap is near some click, so any times will do. */
export async function calibrate(page: Page, tap = tapAnyhow): Promise<void> {
  // The introduction is not skipped: it ends only when the clicks sound, and taps before them would be of no use.
  await page.getByText("Tap the button…").waitFor();
  await tap(page, tapsNeeded);
  await button(page, "Finish").click();
}

async function tapAnyhow(page: Page, count: number): Promise<void> {
  for (let tap = 0; tap < count; tap++) await page.keyboard.press("Space");
}
