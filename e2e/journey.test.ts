import { once } from "node:events";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import type { DrivenHost } from "../host/driveHost";
import { startSuite, type Suite } from "./startSuite";

let suite: Suite;
beforeAll(async () => {
  suite = await startSuite();
}, 120_000);
afterAll(() => suite.end());

test("a new user signs in, looks around, and finds everything as they left it", { timeout: 120_000 }, async () => {
  const first = await suite.open();
  await createAccount(first.page);

  const { page } = first;
  const menu = page.locator(".MainMenu");
  for (const app of ["Zavelin", "Kivrel", "Yoskel"]) {
    await menu.getByAltText(app).click();
    await page.locator(".FlexibleHeader__Title", { hasText: app }).waitFor();
    await page.getByText("Arcade Mode").last().waitFor();
  }
  await menu.getByText("About").click();
  await page.getByText("Created by").waitFor();
  await page.getByRole("button", { name: "Switch to dark theme" }).click();
  await page.locator("[data-theme=dark]").waitFor();
  await close(first);

  const second = await suite.open();
  await second.page.locator("[data-theme=dark] .MainMenu", { hasText: "Ada" }).waitFor();
  await close(second);
});

/** From the welcome through the sign-in page, which opens in a window of its own, and back. */
async function createAccount(page: Page): Promise<void> {
  const signInPage = page.context().waitForEvent("page");
  await page.getByText("Sign In").click();
  const site = await signInPage;
  await site.getByText("Create an account").click();
  await site.getByLabel("Name").fill("Ada");
  await site.getByLabel("E-mail address").fill("ada@example.org");
  await site.getByLabel("Password").fill("five lines, four spaces");
  await site.getByText("Create account").click();
  await page.locator(".MainMenu", { hasText: "Ada" }).waitFor();
}

async function close({ process: host, page }: DrivenHost): Promise<void> {
  const hasEnded = once(host, "exit");
  void page.close();
  expect(await hasEnded).toEqual([0, null]);
}
