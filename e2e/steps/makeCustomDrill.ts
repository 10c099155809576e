import type { Page } from "playwright-core";
import { button, card, clickThrough, goBackTo, openApp } from "./navigation";

/** It would lose its tag if it were read as markup. */
const name = "Thirds <b>of mine</b>";

/** Through the editor to the drill, which is saved while it is played, and back to the list that now holds it. */
export async function makeCustomDrill(page: Page): Promise<void> {
  await openCustomTraining(page);
  await clickThrough(page, ["Create", "Next step", "minor third", "major third", "Next step"]);
  await page.getByRole("textbox", { name: "Name" }).fill(name);
  await card(page, "Finish").click();
  const save = button(page, /^Save/);
  await save.waitFor();
  await page.keyboard.press("ControlOrMeta+s");
  await save.waitFor({ state: "detached" });
  await goBackTo(page.getByRole("heading", { name }));
}

/** From the list into the drill. */
export async function openCustomDrill(page: Page): Promise<void> {
  await openCustomTraining(page);
  await card(page, "My Custom Drills").click();
  await page.getByText(/Intervals: .*m3, M3/).waitFor();
  await page.getByRole("button", { name }).dblclick();
  await button(page, "Start").waitFor();
}

export async function openCustomTraining(page: Page): Promise<void> {
  await openApp(page, "Zavelin");
  await card(page, "Custom Training").click();
}
