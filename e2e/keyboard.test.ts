/*
 * Goes through a calibration and a rhythm dictation, with `choose` moving the focus to each button
 * and `hear` waiting for text in a status region. A button that Tab doesn't reach, or a message
 * that no status region holds, therefore fails the test.
 */
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { createAccount } from "./createAccount";
import { journey, stepTimeoutMs } from "./journeyForTests";
import { tapUntilMeasured } from "./steps/calibrate";
import { goBackTo } from "./steps/navigation";
import { outwaitSlips } from "./steps/playFirstDictation";

journey("a user who neither sees nor points calibrates, writes a rhythm and hears what was right", async (open) => {
  const { page } = await open();
  await createAccount(page, "Ada");
  await choose(page, ["Kivrel", "Classic Mode", "Level 1", "Quarter notes, half notes", "Rhythm imitation", "Skip"]);

  await choose(page, ["Start"]);
  await hear(page, "Tap the button…");
  await tapUntilMeasured(page);
  await hear(page, "… or click the Finish button");
  await choose(page, ["Finish"]);
  await page.getByRole("main", { name: "Rhythm imitation Drill 1.1.1" }).and(page.locator(":focus")).waitFor();

  await goBackTo(page.getByRole("main", { name: "Level 1 Chapter 1" }));
  await choose(page, ["Rhythm dictations", "Start"]);
  // The status counts repeats: "half note" after the first key, "2 half notes" after the second.
  // The longer text contains the shorter, so only this order tells the two presses apart.
  for (const words of ["half note", "2 half notes"]) {
    await page.keyboard.press("2");
    await hear(page, words);
  }
  await page.keyboard.press("Backspace");
  await outwaitSlips(page);
  await choose(page, ["Validate"]);
  await hear(page, /^Wrong\. The answer was:.* notes?\.$/);
});

/** Each button with Tab and Enter. */
async function choose(page: Page, names: readonly string[]): Promise<void> {
  for (const name of names) {
    // Names match in part, so "Level 1" would also accept a focused "Level 10" if Tab came to it
    // first.
    const reached = page.getByRole("button", { name }).and(page.locator(":focus"));
    const goOn = async () => {
      // Tab comes before the look, so a button that already has the focus is left and found only
      // when the focus comes round again.
      await page.keyboard.press("Tab");
      return reached.isVisible();
    };
    await expect.poll(goOn, { message: name, timeout: stepTimeoutMs }).toBe(true);
    await page.keyboard.press("Enter");
  }
}

/** Attached is enough: some words are only read out. */
const hear = (page: Page, words: string | RegExp) =>
  page.getByRole("status").filter({ hasText: words }).waitFor({ state: "attached" });
