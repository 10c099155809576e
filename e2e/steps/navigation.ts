import type { Locator, Page } from "playwright-core";

/** The button with exactly this name, anywhere in the window. */
export const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });

/** The first button of the screen whose name holds these words. The menus beside it are left out. */
export const card = (page: Page, words: string) => page.getByRole("main").getByRole("button", { name: words }).first();

export const title = (page: Page, name: string) => page.getByRole("heading", { name, level: 1 });

/** There once a drill of any app is over. */
export const results = (page: Page) => page.getByText("Correct Answers", { exact: true }).first();

/** In the header of a chapter, once it is above 0. */
export const score = (page: Page) => button(page, /^Score: [1-9]/).first();

/** Without the words around it and whatever groups its digits. */
export const readNumber = async (shown: Locator) => Number((await shown.innerText()).replace(/\D/g, ""));

export async function clickThrough(page: Page, cards: readonly string[]): Promise<void> {
  for (const words of cards) await card(page, words).click();
}

/** Waits for the app's home. Until it is drawn, a click would find the cards of the last home, which have the same names. */
export async function openApp(page: Page, app: string): Promise<void> {
  await page.locator(".MainMenu").getByAltText(app).click();
  await page.locator(".FlexibleHeader__Title", { hasText: app }).waitFor();
}

/**
 * One step back, to a screen that is known by something that the present one lacks. The address would not do: it
 * changes while keys and clicks still reach the screen that is left.
 */
export async function goBackTo(landmark: Locator): Promise<void> {
  await landmark.page().keyboard.press("Alt+ArrowLeft");
  await landmark.waitFor();
}

export async function switchTheme(page: Page, theme: "light" | "dark"): Promise<void> {
  await button(page, `Switch to ${theme} theme`).click();
  await page.locator(`[data-theme=${theme}]`).waitFor();
}
