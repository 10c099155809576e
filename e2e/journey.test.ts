/*
 * Plays a user's first visit in one window, closes it, and opens a second to look for what the
 * first left behind. The second never signs in, so the account, the theme, the score and the
 * custom drill are found there only if they outlived the first window. The order matters: what is
 * checked after the second `open` was set up before the first `closeHost`.
 */
import type { Page } from "playwright-core";
import { expect } from "vitest";
import { closeHost } from "../host/driveHost";
import { createAccount } from "./createAccount";
import { journey } from "./journeyForTests";
import { makeCustomDrill, openCustomDrill } from "./steps/makeCustomDrill";
import { button, card, openApp, score, switchTheme } from "./steps/navigation";
import { playFirstDictation } from "./steps/playFirstDictation";
import { openFirstIntervalChapter, playFirstIntervalDrill } from "./steps/playFirstIntervalDrill";
import { openFirstReadingDrill, playReadingDrill } from "./steps/playReadingDrill";

journey("a new user signs in, looks around, plays, and finds everything as they left it", async (open) => {
  const first = await open();
  await createAccount(first.page, "Ada");

  const { page } = first;
  const menu = page.locator(".MainMenu");
  for (const app of ["Zavelin", "Kivrel", "Yoskel"]) {
    await openApp(page, app);
    // `last()` settles on one element, since Playwright's `waitFor` fails when a locator matches
    // several.
    await page.getByText("Arcade Mode").last().waitFor();
  }
  await playFirstIntervalDrill(page);
  await playFirstDictation(page);
  await playReadingDrill(page);
  await chooseLatinNoteNames(page);
  await openFirstReadingDrill(page);
  // Shows that the setting reaches the drill without a restart.
  await button(page, "Sol").waitFor();
  await makeCustomDrill(page);
  await menu.getByText("About").click();
  await page.getByText("Created by").waitFor();
  await switchTheme(page, "dark");
  expect(await closeHost(first)).toBe(0);

  const second = await open();
  // One selector asks for both: the dark theme on an ancestor of the menu, and Ada's name inside
  // it.
  await second.page.locator("[data-theme=dark] .MainMenu", { hasText: "Ada" }).waitFor();
  await openFirstIntervalChapter(second.page);
  await score(second.page).waitFor();
  await card(second.page, "Interval recognition").click();
  // Neither the tutorial that was read nor the one that was skipped comes again.
  await second.page.getByText("Question: 0/32").waitFor();
  await openFirstReadingDrill(second.page);
  await second.page.getByText("Note: 1/32").waitFor();
  await button(second.page, "Sol").waitFor();
  await openCustomDrill(second.page);
  expect(await closeHost(second)).toBe(0);
});

/** In Yoskel, whose wheel then says "Sol" for G. */
async function chooseLatinNoteNames(page: Page): Promise<void> {
  await page.locator(".MainMenu").getByText("Settings").click();
  // Looks only inside the settings navigation, as the same word may also stand elsewhere on the
  // page.
  await page.getByRole("navigation", { name: "Settings" }).getByText("Yoskel").click();
  await page.getByRole("combobox", { name: "Note names" }).click();
  await page.getByRole("option", { name: "Latin" }).click();
}
