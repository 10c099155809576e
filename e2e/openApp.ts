import type { Page } from "playwright-core";

/** Waits for the app's home. Until it is drawn, a click would find the cards of the last home, which have the same names. */
export async function openApp(page: Page, app: string): Promise<void> {
  await page.locator(".MainMenu").getByAltText(app).click();
  await page.locator(".FlexibleHeader__Title", { hasText: app }).waitFor();
}
