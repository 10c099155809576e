import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { createAccount } from "./createAccount";
import { openApp } from "./openApp";
import { startSuite, type Suite } from "./startSuite";

/** It would lose its tag if it were read as markup. */
const courseName = "First <b>year</b>";
/** So many that a fifth is among them. */
const numberOfQuestions = 20;

let suite: Suite;
beforeAll(async () => {
  suite = await startSuite();
}, 120_000);
afterAll(() => suite.end());

test(
  "a teacher makes a course, a pupil plays it, and each sees what the other does",
  { timeout: 180_000 },
  async () => {
    const [teacher, pupil] = await Promise.all([arrive("Ada"), arrive("Ben")]);

    await createCourse(teacher);
    await addChapter(teacher, "Perfect intervals");
    await addChapter(teacher, "Thirds");
    await card(teacher, "Thirds").dblclick();
    await addDrill(teacher, "Thirds by ear", ["minor third", "major third"]);
    await goBack(teacher);
    await card(teacher, "Perfect intervals").dblclick();
    await addDrill(teacher, "Fourth or fifth", ["minor third", "major third", "perfect fourth", "perfect fifth"]);
    await goBack(teacher);
    await button(teacher, "Exit edit mode").click();
    await button(teacher, "Invite friends/students").click();
    const code = await teacher.getByLabel("Program code").inputValue();
    await goBack(teacher);

    await card(pupil, "Join").click();
    await pupil.getByLabel("Program code").fill(code.toLowerCase());
    await pupil.keyboard.press("Enter");
    await pupil.getByRole("heading", { name: courseName, level: 1 }).waitFor();
    await clickThrough(pupil, ["Thirds", "Thirds by ear"]);
    await pupil.getByText("Drill locked").waitFor();
    await button(pupil, "OK").click();
    await goBack(pupil);
    await clickThrough(pupil, ["Perfect intervals", "Fourth or fifth"]);
    await answerWithFifths(pupil);
    await pupil.getByText("You have unlocked chapter 2.").waitFor();
    await goBack(pupil);
    const score = (
      await button(pupil, /^Score: [1-9]/)
        .first()
        .innerText()
    ).replace(/\D/g, "");
    await goBack(pupil);
    await clickThrough(pupil, ["Thirds", "Thirds by ear"]);
    await button(pupil, "Start").waitFor();
    await goBack(pupil);
    await goBack(pupil);

    await button(teacher, /^Score:/).click();
    await card(teacher, "Ben").click();
    const result = teacher.getByRole("row", { name: "Drill 1.1" }).getByRole("cell").last();
    expect((await result.innerText()).replace(/\D/g, "")).toBe(score);
    await goBack(teacher);
    await goBack(teacher);

    await addChapter(teacher, "Sixths");
    await button(teacher, "Exit edit mode").click();
    // The teacher's window sends the change by itself, and the pupil cannot see when that is done.
    const hasArrived = async () => {
      await pupil.keyboard.press("ControlOrMeta+r");
      return card(pupil, "Sixths").isVisible();
    };
    await expect.poll(hasArrived, { timeout: 30_000, interval: 500 }).toBe(true);
  },
);

/** A new user on a computer of their own, before the ways to begin with custom training. */
async function arrive(name: string): Promise<Page> {
  const { page } = await suite.open(name);
  await createAccount(page, name);
  await openApp(page, "Zavelin");
  await card(page, "Custom Training").click();
  return page;
}

/** Two stars in every drill of a chapter unlock the next. */
async function createCourse(page: Page): Promise<void> {
  await button(page, "Create").last().click();
  await page.getByRole("textbox", { name: "Name", exact: true }).fill(courseName);
  await page.getByRole("textbox", { name: "Description", exact: true }).fill("From fourths to sixths");
  await page.getByRole("switch", { name: "Chapters" }).check();
  await page.getByRole("slider", { name: "Required stars" }).press("ArrowLeft");
  await page.getByRole("switch", { name: "Free progression" }).uncheck();
  await card(page, "Save").click();
  await page.getByRole("heading", { name: courseName, level: 1 }).waitFor();
}

async function addChapter(page: Page, name: string): Promise<void> {
  const [enter, exit] = [button(page, "Enter edit mode"), button(page, "Exit edit mode")];
  await enter.or(exit).waitFor();
  if (await enter.isVisible()) await enter.click();
  await button(page, "Add a chapter").click();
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

async function answerWithFifths(page: Page): Promise<void> {
  await button(page, "Start").click();
  for (let question = 1; question <= numberOfQuestions; question++) {
    await page.getByText(`Question: ${question}/${numberOfQuestions}`).waitFor();
    await page.keyboard.press("5");
    await page.keyboard.press("Enter");
  }
}

async function goBack(page: Page): Promise<void> {
  const from = page.url();
  await page.keyboard.press("Alt+ArrowLeft");
  await page.waitForURL((address) => address.href !== from);
}

async function clickThrough(page: Page, cards: readonly string[]): Promise<void> {
  for (const name of cards) await card(page, name).click();
}

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });
const card = (page: Page, name: string) => page.getByRole("main").getByRole("button", { name }).first();
