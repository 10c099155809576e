import type { Page } from "playwright-core";
import { expect } from "vitest";
import { clickThrough, openApp, results } from "./navigation";

export async function openFirstReadingChapter(page: Page): Promise<void> {
  await openApp(page, "Yoskel");
  await clickThrough(page, ["Classic Mode", "Level 1", "the notes of the staff"]);
}

export async function openFirstReadingDrill(page: Page): Promise<void> {
  await openFirstReadingChapter(page);
  await clickThrough(page, ["Drill 1 Treble clef"]);
}

/** Past the two choices and the tutorial, to the results. The drill asks G and C, and is always answered with G. */
export async function playReadingDrill(page: Page): Promise<void> {
  await openFirstReadingDrill(page);
  await clickThrough(page, ["Note circle", "Handwritten", "Skip"]);
  await page.getByText("Note: 1/32").waitFor();
  // A key counts only while its note is on the staff, and no test can see when that is.
  while (!(await results(page).isVisible())) await page.keyboard.press("g", { delay: 50 });

  const statistics = await page.locator(".DrillResults").textContent();
  expect(statistics).toMatch(/G4 \(second line\)\s*100%\s*C5 \(third space\)\s*0%/);
}
