import type { Page } from "playwright-core";
import { openApp } from "./openApp";

/** To its results. Whoever writes the same bar every time, with pointer and keys, is right now and then. */
export async function playFirstDictation(page: Page): Promise<void> {
  const main = page.getByRole("main");
  await openApp(page, "Kivrel");
  for (const card of ["Classic Mode", "Level 1", "Quarter notes, half notes", "Rhythm dictations"]) {
    await main.getByRole("button", { name: card }).first().click();
  }
  await main.getByRole("button", { name: "Start", exact: true }).click();
  for (let question = 1; question <= 8; question++) {
    await page.getByText(`Question: ${question}/8`).waitFor();
    await main.getByRole("button", { name: "half note" }).click();
    await page.keyboard.press("4");
    await page.keyboard.press("4");
    await goOn(page);
    await page.getByText(/^(Correct!|Wrong\. The answer was:)$/).waitFor();
    await goOn(page);
  }
  await page.getByText("Correct Answers", { exact: true }).waitFor();
}

async function goOn(page: Page): Promise<void> {
  // A press within half a second of the last one counts as a slip of the finger.
  await page.waitForTimeout(600);
  await page.keyboard.press("Space");
}
