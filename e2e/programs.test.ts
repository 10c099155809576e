import type { Page } from "playwright-core";
import sharp from "sharp";
import { expect } from "vitest";
import { contentClassName } from "../src/frame/contentArea";
import { createAccount } from "./createAccount";
import { journey, refreshUntil } from "./journeyForTests";
import type { Suite } from "./startSuite";
import { openCustomTraining } from "./steps/makeCustomDrill";
import { button, card, clickThrough, goBackTo, readNumber, score, title } from "./steps/navigation";
import { answerWithFifths } from "./steps/playFirstIntervalDrill";

/** It would lose its tag if it were read as markup. */
const courseName = "First <b>year</b>";
/** So many that a fifth is among them. */
const numberOfQuestions = 20;

journey("a teacher makes a course, a pupil plays it, and each sees what the other does", async (open) => {
  const [teacher, pupil] = await Promise.all([arrive(open, "Ada"), arrive(open, "Ben")]);

  await createCourse(teacher);
  await addChapter(teacher, "Perfect intervals");
  await button(teacher, "Add a chapter").and(teacher.locator(":focus")).waitFor();
  await teacher.keyboard.press("Enter");
  await nameChapter(teacher, "Thirds");
  await card(teacher, "Thirds").dblclick();
  await addDrill(teacher, "Thirds by ear", ["minor third", "major third"]);
  await goBackTo(title(teacher, courseName));
  await card(teacher, "Perfect intervals").dblclick();
  await addDrill(teacher, "Fourth or fifth", ["minor third", "major third", "perfect fourth", "perfect fifth"]);
  await goBackTo(title(teacher, courseName));
  await button(teacher, "Exit edit mode").click();
  await button(teacher, "Invite friends/students").click();
  const code = await teacher.getByLabel("Program code").inputValue();
  await goBackTo(title(teacher, courseName));

  await card(pupil, "Join").click();
  await pupil.getByLabel("Program code").fill(code.toLowerCase());
  await pupil.keyboard.press("Enter");
  await title(pupil, courseName).waitFor();
  const picture = await readHeaderPicture(pupil);
  expect([picture.width, picture.height, picture.exif]).toEqual([1200, 800, undefined]);
  await clickThrough(pupil, ["Thirds", "Thirds by ear"]);
  await pupil.getByText("Drill locked").waitFor();
  await button(pupil, "OK").click();
  await goBackTo(title(pupil, courseName));
  await clickThrough(pupil, ["Perfect intervals", "Fourth or fifth"]);
  // The congratulation goes by itself, so the page is told beforehand to look out for it.
  await Promise.all([
    pupil.waitForFunction(() => document.body.textContent.includes("You have unlocked chapter 2.")),
    answerWithFifths(pupil, numberOfQuestions),
  ]);
  await goBackTo(card(pupil, "Fourth or fifth"));
  const points = await readNumber(score(pupil));
  await goBackTo(title(pupil, courseName));
  await clickThrough(pupil, ["Thirds", "Thirds by ear"]);
  await button(pupil, "Start").waitFor();
  await goBackTo(card(pupil, "Thirds by ear"));
  await goBackTo(title(pupil, courseName));

  await button(teacher, /^Score:/).click();
  await card(teacher, "Ben").click();
  const result = teacher.getByRole("row", { name: "Drill 1.1" }).getByRole("cell").last();
  expect(await readNumber(result)).toBe(points);
  await goBackTo(card(teacher, "Ben"));
  await goBackTo(card(teacher, "Thirds"));

  await addChapter(teacher, "Sixths");
  await dragToStart(teacher, "Sixths");
  await card(teacher, "Sixths").dblclick();
  await addDrill(teacher, "Sixths by ear", ["minor sixth", "major sixth"]);
  // The teacher leaves it at that. The host answers the browser's question whether to leave.
  teacher.on("dialog", () => {});
  await teacher.close({ runBeforeUnload: true });
  await refreshUntil(pupil, card(pupil, "Sixths"));
  await clickThrough(pupil, ["Sixths"]);
  await refreshUntil(pupil, card(pupil, "Sixths by ear"));
});

/** A new user on a computer of their own, before the ways to begin with custom training. */
async function arrive(open: Suite["open"], name: string): Promise<Page> {
  const { page } = await open(name);
  await createAccount(page, name);
  await openCustomTraining(page);
  return page;
}

/** Two stars in every drill of a chapter unlock the next. */
async function createCourse(page: Page): Promise<void> {
  await button(page, "Create").last().click();
  await page.getByRole("textbox", { name: "Name", exact: true }).fill(courseName);
  await page.getByRole("textbox", { name: "Description", exact: true }).fill("From fourths to sixths");
  await uploadPhotograph(page);
  await page.getByRole("switch", { name: "Chapters" }).check();
  await page.getByRole("slider", { name: "Required stars" }).press("ArrowLeft");
  await page.getByRole("switch", { name: "Free progression" }).uncheck();
  await card(page, "Save").click();
  await title(page, courseName).waitFor();
}

/** As a telephone stores it: on its side, with a note on how to turn it and on where it was taken. */
async function uploadPhotograph(page: Page): Promise<void> {
  const buffer = await sharp({ create: { width: 800, height: 1200, channels: 3, background: "white" } })
    .withMetadata({ orientation: 6 })
    .withExifMerge({ IFD3: { GPSLatitude: "51/1 30/1 0/1" } })
    .jpeg()
    .toBuffer();
  await page.getByRole("button", { name: "Image", exact: true }).click();
  await page.locator("input[type=file]").setInputFiles({ name: "class.jpg", mimeType: "image/jpeg", buffer });
  await page.locator(".ImageChooser").waitFor({ state: "detached" });
}

async function readHeaderPicture(page: Page) {
  const bytes = await page.locator(".FlexibleHeader__Picture").evaluate(async (picture: HTMLImageElement) => {
    const reply = await fetch(picture.src, { cache: "no-store" });
    return [...new Uint8Array(await reply.arrayBuffer())];
  });
  return sharp(Buffer.from(bytes)).metadata();
}

async function addChapter(page: Page, name: string): Promise<void> {
  const [enter, exit] = [button(page, "Enter edit mode"), button(page, "Exit edit mode")];
  await enter.or(exit).waitFor();
  if (await enter.isVisible()) await enter.click();
  await button(page, "Add a chapter").click();
  await nameChapter(page, name);
}

async function nameChapter(page: Page, name: string): Promise<void> {
  await page.getByRole("dialog").getByRole("textbox").fill(name);
  await page.keyboard.press("Enter");
  await card(page, name).waitFor();
}

/** One right answer earns two stars. The editor starts from the intervals of the last drill, which `toggled` undoes. */
async function addDrill(page: Page, name: string, toggled: readonly string[]): Promise<void> {
  await clickThrough(page, ["Add a drill", "Next step", ...toggled, "Next step"]);
  await page.getByRole("textbox", { name: "Name" }).fill(name);
  await page.getByRole("slider", { name: "Questions" }).fill(String(numberOfQuestions));
  await page.getByRole("slider", { name: /2 stars/ }).press("End");
  await card(page, "Finish").click();
  await card(page, name).waitFor();
}

/** By the upper edge of the window, which scrolls to the start of the page. There the card hangs above the list. */
async function dragToStart(page: Page, name: string): Promise<void> {
  const cards = page.locator(".DraggableCard");
  const handle = cards.filter({ hasText: name }).getByLabel("Move");
  await handle.hover();
  await page.mouse.down();
  await page.mouse.move((await handle.boundingBox())!.x, 0, { steps: 10 });
  await page.waitForFunction((content) => document.querySelector(`.${content}`)!.scrollTop === 0, contentClassName);
  await page.mouse.up();
  await cards.first().filter({ hasText: name }).waitFor();
}
