import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { calibrate } from "../../e2e/steps/calibrate";
import { button, clickThrough, openApp, switchTheme } from "../../e2e/steps/navigation";
import { exercises, type Exercise } from "./exercises";

const moveMs = 40;
const resultsTimeoutMs = 240_000;
const results = ".DrillResults";
const anyExercise = ".DrillBottomNavigation, .NoteReading, .RhythmReading, .Polyrhythms, .FreePractice";

/** A user who practises, with keys and clicks alone. */
export class Player {
  private moves = 0;

  constructor(private readonly page: Page) {}

  /** Does what a new account needs before all exercises can be played. */
  async prepare(): Promise<void> {
    const { page } = this;
    await this.openSettings("Zavelin");
    await page.getByRole("switch", { name: "Free progression" }).click();
    await button(page, "Enable").click();

    await this.enter(exercises.imitation);
    await calibrate(page);
    await page.locator(".RhythmImitation").waitFor();

    await this.enter(exercises["free practice"]);
    for (const name of ["Edit staff 1", "half note", "quarter note", "quarter note", "Finish"]) {
      await button(page, name).click();
    }
  }

  async open(exercise: Exercise): Promise<void> {
    const { app, noteLayout, playButton } = exercise;
    if (noteLayout) {
      await this.openSettings(app);
      await this.page.getByRole("combobox", { name: "Note layout" }).click();
      await this.page.getByRole("option", { name: noteLayout, exact: true }).click();
    }
    await this.enter(exercise);
    if (playButton) await button(this.page, playButton).click();
  }

  /** Stops early at the results. */
  async play(exercise: Exercise, ms: number): Promise<void> {
    const endMs = Date.now() + ms;
    while (Date.now() < endMs && !(await this.page.locator(results).isVisible())) await this.move(exercise);
  }

  async playToResults(exercise: Exercise): Promise<void> {
    await this.play(exercise, resultsTimeoutMs);
    await this.page.locator(results).waitFor();
  }

  async restart({ playButton }: Exercise): Promise<void> {
    await this.letSnacksPass();
    const names = playButton ? ["Stop", playButton] : ["Restart the drill"];
    for (const name of names) await button(this.page, name).click();
  }

  async switchTheme(theme: "light" | "dark"): Promise<void> {
    await this.letSnacksPass();
    await switchTheme(this.page, theme);
  }

  /** Always to the same screen, and by the same way: React keeps parts of the screen before. */
  async goHome(): Promise<void> {
    for (const app of ["Kivrel", "Zavelin"]) await openApp(this.page, app);
    await this.letSnacksPass();
  }

  /** An achievement covers the buttons of the header, and stays for as long as the pointer rests on it. */
  private async letSnacksPass(): Promise<void> {
    await this.page.mouse.move(0, 0);
    await this.page.locator(".notistack-Snackbar").first().waitFor({ state: "detached" });
  }

  private async move({ keys, clicks }: Exercise): Promise<void> {
    const move = this.moves++;
    if (keys) await this.page.keyboard.press(keys[move % keys.length]!);
    if (clicks) {
      // By place, since Playwright would wait for a button that the drill has taken away meanwhile.
      const boxes = await this.page
        .locator(clicks)
        .evaluateAll((buttons) => buttons.map((found) => found.getBoundingClientRect()));
      const box = boxes[move % boxes.length];
      // Below the black keys of a piano.
      if (box) await this.page.mouse.click(box.x + box.width / 2, box.y + box.height * 0.75);
    }
    await sleep(moveMs);
  }

  /** Past the tutorial and the choices that come the first time. */
  private async enter({ app, cards }: Exercise): Promise<void> {
    await openApp(this.page, app);
    await clickThrough(this.page, cards);
    const inTheWay = button(this.page, /^(Note circle|Handwritten|Skip$)/);
    for (;;) {
      await inTheWay.or(this.page.locator(anyExercise)).first().waitFor();
      if (!(await inTheWay.isVisible())) return;
      await inTheWay.click();
    }
  }

  private async openSettings(app: string): Promise<void> {
    await this.page.locator(".MainMenu").getByText("Settings").click();
    await this.page.getByRole("navigation", { name: "Settings" }).getByText(app).click();
  }
}
