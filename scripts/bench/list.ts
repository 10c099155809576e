import type { Page } from "playwright-core";
import { createAccount } from "../../e2e/createAccount";
import { startSuite } from "../../e2e/startSuite";
import { makeCustomDrill } from "../../e2e/steps/makeCustomDrill";
import { card, goBackTo } from "../../e2e/steps/navigation";
import { median } from "../median";
import { setUp } from "../setUp";
import type { Measurement } from "./run";

const ROUNDS = 9;
const list = "My Custom Drills";

/** From the click that opens a long list to its first cards, against the browser given all the cards as finished HTML. */
export async function measure(): Promise<Measurement[]> {
  await setUp();
  const suite = await startSuite();
  try {
    const { page } = await suite.open();
    await createAccount(page, "Ada");
    await makeCustomDrill(page);
    const count = await copyDrills(page);
    const times: { ours: number[]; rival: number[] } = { ours: [], rival: [] };
    for (let round = 0; round < ROUNDS; round++) {
      times.rival.push(await page.evaluate(timeFinishedCards));
      await goBackTo(card(page, list));
      times.ours.push(await card(page, list).evaluate(timeOpening));
      await page
        .locator(".Card")
        .nth(count - 1)
        .waitFor({ state: "attached" });
    }
    const ours = median(times.ours);
    const rival = median(times.rival);
    const what = `Opening a list of ${count} drills, against its cards as finished HTML`;
    return [{ what, ours, rival, unit: "ms", goal: "ratio below 1.5", met: ours < 1.5 * rival }];
  } finally {
    await suite.end();
  }
}

/** Makes 400 drills of the one in the list, as a user would. */
async function copyDrills(page: Page): Promise<number> {
  let count = 1;
  for (const factor of [20, 20]) {
    const copied = count;
    for (const key of ["a", "c"]) await page.keyboard.press(`ControlOrMeta+${key}`);
    while (count < factor * copied) {
      await page.keyboard.press("ControlOrMeta+v");
      count += copied;
      await page
        .locator(".Card")
        .nth(count - 1)
        .waitFor({ state: "attached" });
    }
  }
  return count;
}

// Both run in the page, and answer with the milliseconds until it has been painted.

async function timeOpening(opener: Element): Promise<number> {
  const startMs = performance.now();
  (opener as HTMLElement).click();
  await new Promise<void>((resolve) => {
    const observer = new MutationObserver(() => {
      if (!document.querySelector(".DraggableCard .Card__ActionBar")) return;
      observer.disconnect();
      resolve();
    });
    observer.observe(document, { childList: true, subtree: true });
  });
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  return performance.now() - startMs;
}

async function timeFinishedCards(): Promise<number> {
  const shown = document.querySelector<HTMLElement>(".RectangleSelection__Container")!;
  const html = shown.outerHTML;
  const copy = document.createElement("div");
  shown.style.display = "none";
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  const startMs = performance.now();
  copy.innerHTML = html;
  shown.before(copy);
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  const durationMs = performance.now() - startMs;
  copy.remove();
  shown.style.display = "";
  return durationMs;
}
