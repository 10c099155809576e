import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { createAccount, signIn } from "./createAccount";
import { openFirstReadingChapter, playReadingDrill } from "./playReadingDrill";
import { startSuite, type Suite } from "./startSuite";

let suite: Suite;
beforeAll(async () => {
  suite = await startSuite();
}, 120_000);
afterAll(() => suite.end());

test(
  "a user plays without the server, signs out once it is back, and finds the result again",
  { timeout: 180_000 },
  async () => {
    const { page } = await suite.open();
    await createAccount(page, "Ada");
    await page.route("**/v3/**", (request) => request.abort());
    const unplayed = await readFirstChapter(page);
    await playReadingDrill(page);
    const played = await readFirstChapter(page);
    expect(played).not.toBe(unplayed);

    await askToSignOut(page);
    await page.getByRole("button", { name: "Stay signed in" }).click();
    await page.unroute("**/v3/**");
    await askToSignOut(page);

    await signIn(page, "Ada");
    await openFirstReadingChapter(page);
    await expect.poll(() => page.getByRole("main").innerText(), { timeout: 30_000 }).toBe(played);
    // Neither the two choices nor the tutorial come again.
    await getFirstDrillCard(page).click();
    await page.getByText("Note: 1/32").waitFor();
  },
);

function getFirstDrillCard(page: Page) {
  return page.getByRole("main").getByRole("button", { name: "Drill 1 Treble clef" }).first();
}

async function readFirstChapter(page: Page): Promise<string> {
  await openFirstReadingChapter(page);
  await getFirstDrillCard(page).waitFor();
  return page.getByRole("main").innerText();
}

async function askToSignOut(page: Page): Promise<void> {
  await page.locator(".MainMenuAccountZone").click();
  await page.getByRole("button", { name: "Sign out", exact: true }).click();
}
