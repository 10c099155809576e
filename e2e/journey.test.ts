import { once } from "node:events";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import type { DrivenHost } from "../host/driveHost";
import { createAccount } from "./createAccount";
import { makeCustomDrill, openCustomDrill } from "./makeCustomDrill";
import { openApp } from "./openApp";
import { playFirstDictation } from "./playFirstDictation";
import { openFirstReadingDrill, playReadingDrill } from "./playReadingDrill";
import { startSuite, type Suite } from "./startSuite";

let suite: Suite;
beforeAll(async () => {
  suite = await startSuite();
}, 120_000);
afterAll(() => suite.end());

test(
  "a new user signs in, looks around, plays, and finds everything as they left it",
  { timeout: 180_000 },
  async () => {
    const first = await suite.open();
    await createAccount(first.page, "Ada");

    const { page } = first;
    const menu = page.locator(".MainMenu");
    for (const app of ["Zavelin", "Kivrel", "Yoskel"]) {
      await openApp(page, app);
      await page.getByText("Arcade Mode").last().waitFor();
    }
    await playFirstIntervalDrill(page);
    await playFirstDictation(page);
    await playReadingDrill(page);
    await makeCustomDrill(page);
    await menu.getByText("About").click();
    await page.getByText("Created by").waitFor();
    await page.getByRole("button", { name: "Switch to dark theme" }).click();
    await page.locator("[data-theme=dark]").waitFor();
    await close(first);

    const second = await suite.open();
    await second.page.locator("[data-theme=dark] .MainMenu", { hasText: "Ada" }).waitFor();
    await openFirstChapter(second.page);
    // The crown stands before the score of the chapter.
    await second.page
      .getByText(/Score: [1-9]/)
      .first()
      .waitFor();
    await second.page.getByRole("main").getByRole("button", { name: "Interval recognition" }).first().click();
    // Neither the tutorial that was read nor the one that was skipped comes again.
    await second.page.getByText("Question: 0/32").waitFor();
    await openFirstReadingDrill(second.page);
    await second.page.getByText("Note: 1/32").waitFor();
    await openCustomDrill(second.page);
    await close(second);
  },
);

async function openFirstChapter(page: Page): Promise<void> {
  await openApp(page, "Zavelin");
  for (const card of ["Classic Mode", "Level 1", "Perfect fourths and fifths"]) {
    await page.getByRole("main").getByRole("button", { name: card }).first().click();
  }
}

/** To its results. Whoever hears a fifth every time is right now and then. */
async function playFirstIntervalDrill(page: Page): Promise<void> {
  await openFirstChapter(page);
  await page.getByRole("main").getByRole("button", { name: "Interval recognition" }).first().click();
  await readListeningTutorial(page);
  await page.getByRole("button", { name: "Start", exact: true }).click();
  for (let question = 1; question <= 32; question++) {
    await page.getByText(`Question: ${question}/32`).waitFor();
    await page.keyboard.press("5");
    await page.keyboard.press("Enter");
  }
  await page.getByText("Correct Answers", { exact: true }).waitFor();
}

/** Each page is turned in another way. */
async function readListeningTutorial(page: Page): Promise<void> {
  const reach = (number: number) => page.locator(`[aria-label="Page ${number} of 5"][aria-current=step]`).waitFor();
  await page.getByText("you listen first").hover();
  await page.mouse.wheel(0, 100);
  await reach(2);
  await page.keyboard.press("Space");
  await reach(3);
  await page.getByRole("button", { name: "Next page" }).click();
  await reach(4);
  await page.getByRole("button", { name: "Page 5 of 5" }).click();
  await reach(5);
  await page.keyboard.press("ArrowDown");
  await page.getByText("Question: 0/32").waitFor();
}

async function close({ process: host, page }: DrivenHost): Promise<void> {
  const hasEnded = once(host, "exit");
  void page.close();
  expect(await hasEnded).toEqual([0, null]);
}
