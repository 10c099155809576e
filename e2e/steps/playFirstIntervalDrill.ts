import type { Page } from "playwright-core";
import { button, card, clickThrough, openApp, results } from "./navigation";

export async function openFirstIntervalChapter(page: Page): Promise<void> {
  await openApp(page, "Zavelin");
  await clickThrough(page, ["Classic Mode", "Level 1", "Perfect fourths"]);
}

/** Through the tutorial, to the results. */
export async function playFirstIntervalDrill(page: Page): Promise<void> {
  await openFirstIntervalChapter(page);
  await card(page, "Interval recognition").click();
  await readListeningTutorial(page);
  await answerWithFifths(page, 32);
  await results(page).waitFor();
}

/** Whoever hears a fifth every time is right now and then. */
export async function answerWithFifths(page: Page, numberOfQuestions: number): Promise<void> {
  await startWithSwipe(page);
  for (let question = 1; question <= numberOfQuestions; question++) {
    await page.getByText(`Question: ${question}/${numberOfQuestions}`).waitFor();
    await page.keyboard.press("5");
    await page.keyboard.press("Enter");
  }
}

/** Over the middle of the wheel, where the eye is when the first screen asks for a swipe. */
async function startWithSwipe(page: Page): Promise<void> {
  const wheel = page.locator(".Wheel");
  await button(page, "Start").waitFor();
  await wheel.hover();
  await page.mouse.down();
  const { x, y } = (await wheel.boundingBox())!;
  await page.mouse.move(x, y);
  await page.mouse.up();
}

/** Each page is turned in another way. */
async function readListeningTutorial(page: Page): Promise<void> {
  const reach = (number: number) => page.locator(`[aria-label="Page ${number} of 5"][aria-current=step]`).waitFor();
  await page.getByText("you listen first").hover();
  await page.mouse.wheel(0, 100);
  await reach(2);
  await page.keyboard.press("Space");
  await reach(3);
  await page.getByRole("button", { name: "Next page" }).click();
  await reach(4);
  await page.getByRole("button", { name: "Page 5 of 5" }).click();
  await reach(5);
  await page.keyboard.press("ArrowDown");
  await page.getByText("Question: 0/32").waitFor();
}
