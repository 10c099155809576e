/** `npm run screenshots`: the pictures of the README, taken while a new user plays the real suite. */
import { mkdirSync } from "node:fs";
import type { Page } from "playwright-core";
import sharp from "sharp";
import { createAccount } from "../e2e/createAccount";
import { startSuite } from "../e2e/startSuite";
import { calibrate } from "../e2e/steps/calibrate";
import { clickThrough, openApp, switchTheme } from "../e2e/steps/navigation";
import { playFirstIntervalDrill } from "../e2e/steps/playFirstIntervalDrill";
import { nameChords, readNotes, tapStaves } from "../e2e/steps/playWell";
import { ensureBrowser } from "./ensureBrowser";
import { setUp } from "./setUp";

const folder = "docs";
const windowSize = { width: 1378, height: 810 };

process.env["LORVAN_BROWSER"] = ensureBrowser();
await setUp();
mkdirSync(folder, { recursive: true });
const suite = await startSuite();
try {
  const { page } = await suite.open();
  page.context().setDefaultTimeout(180_000);
  await page.setViewportSize(windowSize);
  await createAccount(page, "Ada");
  await showHome(page);
  await showKivrel(page);
  await showYoskel(page);
  await showZavelin(page);
} finally {
  await suite.end();
}

async function showHome(page: Page): Promise<void> {
  await playFirstIntervalDrill(page);
  await openApp(page, "Zavelin");
  await page.waitForFunction(() => [...document.images].every((image) => image.complete));
  await take(page, "home");
}

async function showKivrel(page: Page): Promise<void> {
  await openApp(page, "Kivrel");
  await clickThrough(page, ["Classic Mode", "Level 1", "Dotted eighth notes", "Drill 8"]);
  await calibrate(page);
  await tapStaves(page, 3, 0.6);
  await take(page, "kivrel");
}

async function showYoskel(page: Page): Promise<void> {
  await openApp(page, "Yoskel");
  await clickThrough(page, ["Classic Mode", "Level 1", "Treble clef: key signatures", "Drill 5"]);
  await clickThrough(page, ["Virtual piano keyboard", "Classic", "Start"]);
  await readNotes(page, 12);
  await take(page, "yoskel");
}

async function showZavelin(page: Page): Promise<void> {
  await openApp(page, "Zavelin");
  await switchTheme(page, "dark");
  await clickThrough(page, ["Arcade Mode", "Arcade 10", "Skip"]);
  await nameChords(page, 7);
  await take(page, "zavelin");
}

async function take(page: Page, name: string): Promise<void> {
  const file = `${folder}/${name}.png`;
  // What the pointer rests on is shaded, or gets a tooltip.
  await page.mouse.move(windowSize.width - 1, windowSize.height - 1);
  // A drill does not wait until the news of an achievement has gone, or the ripple of the last click.
  const passing = ".notistack-SnackbarContainer, .MuiTouchRipple-root { display: none }";
  const picture = await page.screenshot({ style: passing });
  const { size } = await sharp(picture).png({ palette: true, dither: 0 }).toFile(file);
  console.log(`${file}: ${Math.round(size / 1000)} kB`);
}
