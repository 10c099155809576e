import type { Page } from "playwright-core";

/** From the welcome through the sign-in page, which opens in a window of its own, and back to the first home screen. */
export async function createAccount(page: Page, name: string): Promise<void> {
  const signInPage = page.context().waitForEvent("page");
  await page.getByText("Sign In").click();
  const site = await signInPage;
  await site.getByText("Create an account").click();
  await site.getByLabel("Name").fill(name);
  await site.getByLabel("E-mail address").fill(`${name}@example.org`);
  await site.getByLabel("Password").fill("five lines, four spaces");
  await site.getByText("Create account").click();
  await page.locator(".MainMenu", { hasText: name }).waitFor();
}
