import type { Page } from "playwright-core";
import { openApp } from "./openApp";

/** It would lose its tag if it were read as markup. */
const name = "Thirds <b>of mine</b>";

/** Through the editor to the drill, which is saved while it is played, and back to the list that now holds it. */
export async function makeCustomDrill(page: Page): Promise<void> {
  await openCustomTraining(page);
  for (const button of ["Create", "Next step", "minor third", "major third", "Next step"]) await click(page, button);
  await page.getByRole("textbox", { name: "Name" }).fill(name);
  await click(page, "Finish");
  const save = page.getByRole("button", { name: /^Save/ });
  await save.waitFor();
  await page.keyboard.press("ControlOrMeta+s");
  await save.waitFor({ state: "detached" });
  await page.keyboard.press("Alt+ArrowLeft");
  await page.getByRole("heading", { name }).waitFor();
}

/** From the list into the drill. */
export async function openCustomDrill(page: Page): Promise<void> {
  await openCustomTraining(page);
  await click(page, "My Custom Drills");
  await page.getByText(/Intervals: .*m3, M3/).waitFor();
  await page.getByRole("button", { name }).dblclick();
  await page.getByRole("button", { name: "Start", exact: true }).waitFor();
}

async function openCustomTraining(page: Page): Promise<void> {
  await openApp(page, "Zavelin");
  await click(page, "Custom Training");
}

const click = (page: Page, button: string) =>
  page.getByRole("main").getByRole("button", { name: button }).first().click();
