import type { Page } from "playwright-core";

const password = "five lines, four spaces";

/** From the welcome through the sign-in page, which opens in a window of its own, and back to the first home screen. */
export async function createAccount(page: Page, name: string): Promise<void> {
  const site = await openSignInPage(page);
  await site.getByText("Create an account").click();
  await site.getByLabel("Name").fill(name);
  await submit(site, name, "Create account");
  await page.locator(".MainMenu", { hasText: name }).waitFor();
}

/** The same way, into an account that `createAccount` has made. */
export async function signIn(page: Page, name: string): Promise<void> {
  await submit(await openSignInPage(page), name, "Sign in");
  await page.locator(".MainMenu", { hasText: name }).waitFor();
}

async function openSignInPage(page: Page): Promise<Page> {
  const [signInPage] = await Promise.all([page.context().waitForEvent("page"), page.getByText("Sign In").click()]);
  return signInPage;
}

async function submit(site: Page, name: string, button: string): Promise<void> {
  await site.getByLabel("E-mail address").fill(`${name}@example.org`);
  await site.getByLabel("Password").fill(password);
  await site.getByRole("button", { name: button }).click();
}
