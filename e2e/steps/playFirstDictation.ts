import type { Page } from "playwright-core";
import { button, card, clickThrough, openApp, results } from "./navigation";

/** To its results. Whoever writes the same bar every time, with pointer and keys, is right now and then. */
export async function playFirstDictation(page: Page): Promise<void> {
  await openApp(page, "Kivrel");
  await clickThrough(page, ["Classic Mode", "Level 1", "Quarter notes, half notes", "Rhythm dictations"]);
  await button(page, "Start").click();
  for (let question = 1; question <= 8; question++) {
    await page.getByText(`Question: ${question}/8`).waitFor();
    await card(page, "half note").click();
    await page.keyboard.press("4");
    await page.keyboard.press("4");
    if (question === 1) await clickAround(page);
    await goOn(page);
    await page.getByText(/^(Correct!|Wrong\. The answer was:)$/).waitFor();
    await goOn(page);
  }
  await results(page).waitFor();
}

/** Space still belongs to the drill afterwards, and presses neither button again. */
async function clickAround(page: Page): Promise<void> {
  await button(page, "Replay").click();
  await button(page, "More").click();
  await page.getByRole("menu").waitFor();
  await page.keyboard.press("Escape");
  await page.locator("[role=menu]").waitFor({ state: "detached" });
}

async function goOn(page: Page): Promise<void> {
  await outwaitSlips(page);
  await page.keyboard.press("Space");
}

/** In a dictation, a press within half a second of the last one counts as a slip, and nothing shows when that is over. */
export const outwaitSlips = (page: Page) => page.waitForTimeout(600);
