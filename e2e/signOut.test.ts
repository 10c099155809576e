/*
 * Plays a drill while requests to the server are aborted, then signs out and in again with the
 * server back. The chapter's whole text serves as the record: it must change by playing, and be
 * the same after the new sign-in.
 */
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { createAccount, signIn } from "./createAccount";
import { journey, stepTimeoutMs } from "./journeyForTests";
import { button, card } from "./steps/navigation";
import { openFirstReadingChapter, playReadingDrill } from "./steps/playReadingDrill";

journey("a user plays without the server, signs out once it is back, and finds the result again", async (open) => {
  const { page } = await open();
  await createAccount(page, "Ada");
  await page.route("**/v3/**", (request) => request.abort());
  const unplayed = await readFirstChapter(page);
  await playReadingDrill(page);
  const played = await readFirstChapter(page);
  expect(played).not.toBe(unplayed);

  await askToSignOut(page);
  await button(page, "Stay signed in").click();
  // Has to repeat the pattern given to `route`, and to come before the second attempt, which is
  // meant to go through.
  await page.unroute("**/v3/**");
  await askToSignOut(page);

  await signIn(page, "Ada");
  await openFirstReadingChapter(page);
  await expect.poll(() => page.getByRole("main").innerText(), { timeout: stepTimeoutMs }).toBe(played);
  // Neither the two choices nor the tutorial come again.
  await getFirstDrillCard(page).click();
  await page.getByText("Note: 1/32").waitFor();
});

const getFirstDrillCard = (page: Page) => card(page, "Drill 1 Treble clef");

async function readFirstChapter(page: Page): Promise<string> {
  await openFirstReadingChapter(page);
  // `innerText` takes whatever is drawn at that moment, so the drills must be there first.
  await getFirstDrillCard(page).waitFor();
  return page.getByRole("main").innerText();
}

/**
 * Stops at the click, because what follows differs: a choice to stay while requests fail, the
 * sign-in afterwards.
 */
async function askToSignOut(page: Page): Promise<void> {
  await page.locator(".MainMenuAccountZone").click();
  await button(page, "Sign out").click();
}
