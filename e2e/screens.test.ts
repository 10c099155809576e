/*
 * Walks through every app at once, each as a new user in a page of its own, and has each screen it
 * reaches checked for accessibility and for errors. A walk creates an account, reads the route
 * patterns from the running router, goes through the drills and makes a quick drill and two
 * programs. The uids of these then fill the parameters of the patterns, so the making has to come
 * before the opening of the routes. Screens that no pattern leads to, such as dialogs, menus and
 * the server's own pages, are visited by separate steps, which some of the apps take on for the
 * rest.
 */
import type { Locator, Page } from "playwright-core";
import type { RouteMatch, RouteObject } from "react-router";
import { expect } from "vitest";
import { AppConfig } from "../src/core/AppConfig";
import { allApps, AppId } from "../src/core/AppId";
import { encodeBase64 } from "../src/core/utils/base64";
import { ClassicModeDrill } from "../src/drills/ClassicModeDrill";
import type { DrillType } from "../src/drills/DrillType";
import { createAccount } from "./createAccount";
import { journey, stepTimeoutMs } from "./journeyForTests";
import { calibrate } from "./steps/calibrate";
import { checkAccessibility as check } from "./steps/checkAccessibility";
import { findProp } from "./steps/findProp";
import { button, card, results, switchTheme, title } from "./steps/navigation";
import { answerWithFifths } from "./steps/playFirstIntervalDrill";

/** The uids of what a user has made in an app. */
interface Made {
  readonly quickDrill: string;
  readonly withChapters: Program;
  readonly withoutChapters: Program;
}
/**
 * The keys are also the names of the route parameters, since fillIn looks the values up by them.
 * Without a chapter, the drill belongs to the program directly.
 */
type Program = Readonly<{ uid: string; chapter?: string; drill: string }>;

const homeOf = (app: AppId) => `/${AppConfig[app].urlId}`;

journey("every screen opens without an error, and axe-core finds nothing serious on it", async (open) => {
  const walks = allApps.map(async (app) => {
    const { page } = await open(app);
    // axe-core passes over what is scrolled out of sight.
    await page.setViewportSize({ width: 1378, height: 2400 });
    // Has to come before the account is made, as it needs the welcome screen of somebody who is
    // not signed in.
    if (app === AppId.KIV) await checkSignIn(page);
    await createAccount(page, `User-${app}`);
    if (app === AppId.ZAV) await checkSmallScreen(page);
    // One app is walked through in the dark theme, so the colours of that theme are checked as
    // well.
    if (app === AppId.YOSK) await switchTheme(page, "dark");
    // The page clears the answer of the sign-in from its address, which would undo a step made before.
    await page.waitForURL(({ hash }) => !hash.includes("auth="));
    const patterns = await readPatterns(page);

    await checkDrills(page, app);
    const made = await makeCustomTraining(page, app);
    // Played before the routes are opened, so that the leaderboards among them have a score to
    // show.
    if (app === AppId.ZAV) await checkResults(page, made.withChapters);
    for (const pattern of patterns.filter((pattern) => pattern.startsWith(homeOf(app)))) {
      await checkRoute(page, fillIn(pattern, made));
    }
    if (app === AppId.YOSK) await checkSharedScreens(page, patterns);
    if (app === AppId.KIV) await checkInvitation(page, made.withChapters);
  });
  await Promise.all(walks);
});

/** Asked of the page's router, so that a new route is opened without a change here. */
async function readPatterns(page: Page): Promise<string[]> {
  // The first screen comes before the routes of the others.
  await goTo(page, "/");
  const match = await findProp<RouteMatch>(page, ".MainLayout", "match");
  // The array names the keys to keep at every level, so nothing but paths and children leaves the
  // page. The rest of a route need not survive being turned into JSON.
  const table = await match.evaluate(({ route }) => JSON.stringify([route], ["path", "children"]));
  const patterns = listPatterns(JSON.parse(table) as RouteObject[]);
  // Guards the loops over the patterns: with an empty list they would check nothing and still
  // pass.
  expect(patterns).toEqual(expect.arrayContaining(["/about", ...allApps.map(homeOf)]));
  return patterns;
}

/** A pattern with optional parts is listed with all of them and with none. */
function listPatterns(routes: readonly RouteObject[], parent = ""): string[] {
  // A path that starts with a slash stands for itself, another one is added to its parent's, and a
  // route without a path takes over the parent's pattern.
  return routes.flatMap(({ path = "", children }) => {
    const pattern = path.startsWith("/") ? path : [parent, path].filter(Boolean).join("/");
    // A route with children is not listed itself. It appears only as the beginning of their
    // patterns.
    if (children) return listPatterns(children, pattern);
    // From "/a/:b?" come "/a/:b" and "/a". Without an optional part both replacements give the
    // same text, and the set keeps one.
    return [...new Set([pattern.replaceAll("?", ""), pattern.replaceAll(/\/:\w+\?/g, "")])];
  });
}

function fillIn(pattern: string, made?: Made): string {
  // A pattern without a chapter must get the program without chapters, because its drill is the
  // one that lies directly in a program.
  const program = pattern.includes(":chapter") ? made?.withChapters : made?.withoutChapters;
  // Outside of programs the numbers of the first drill fit, so ":level/:chapter/:drill" becomes
  // "1/1/1".
  const values: Readonly<Record<string, string | undefined>> = pattern.includes("/customprogram/")
    ? { ...program, user: "1", name: encodeBase64("Ada") }
    : { uid: made?.quickDrill, level: "1", chapter: "1", drill: "1" };
  // A parameter without a value fails the test by name, so a route with a new kind of parameter
  // cannot slip through unfilled.
  return pattern.replaceAll(
    /:(\w+)/g,
    (_, name: string) => values[name] ?? expect.fail(`The test has no value for :${name} in ${pattern}.`),
  );
}

const frame = (page: Page) => page.locator(".MainLayout main");
const errorScreen = (page: Page) => page.locator(".FatalErrorScreen__Title");
/**
 * The app keeps its route in the hash. The slice takes off the leading #.
 */
const addressOf = (page: Page) => new URL(page.url()).hash.slice(1);
/**
 * Changes the route without loading the page again. The void keeps the assigned text from being
 * sent back as a result.
 */
const setAddress = (page: Page, address: string) => page.evaluate((hash) => void (location.hash = hash), address);

/** By way of a page that does not exist. The frame goes there, so the next one holds nothing of the screen before. */
async function goTo(page: Page, address: string): Promise<void> {
  await setAddress(page, "/nowhere");
  // Without this wait, the frame of the screen before could still be there and satisfy the wait at
  // the end.
  await errorScreen(page).waitFor();
  await setAddress(page, address);
  await frame(page).waitFor();
}

async function checkRoute(page: Page, address: string): Promise<void> {
  await goTo(page, address);
  await check(page, address);
  // A screen that misses its data leads to another one, which would pass in its place.
  expect.soft(addressOf(page)).toBe(address);
  // Soft expectations let the walk go on, so one run can report several faulty screens.
  expect.soft(await errorScreen(page).isVisible(), `error screen at ${address}`).toBe(false);
  // The pattern asks for at least one character before the dash, so a screen whose name is empty
  // is caught.
  if (address !== "/") expect.soft(await page.title(), `name of ${address}`).toMatch(/. – Lorvan$/);
}

/** Checks a dialog or a menu, and closes it. */
async function checkOverlay(page: Page, role: "dialog" | "menu" | "listbox", name: string): Promise<void> {
  await page.getByRole(role).waitFor();
  await check(page, name);
  await page.keyboard.press("Escape");
  // Selected by the attribute, since getByRole passes over elements that are hidden from assistive
  // technology and could report the overlay as gone while it is still fading.
  await page.locator(`[role=${role}]`).waitFor({ state: "hidden" });
}

/** The journey listens for errors only in the suite's own windows. */
async function checkServerPage(site: Page, name: string): Promise<void> {
  await check(site, name);
  const logged = (await site.consoleMessages()).filter((message) => message.type() === "error");
  // Thrown errors and logged ones are compared as one list, so a failure shows their texts.
  expect.soft([...(await site.pageErrors()), ...logged.map((message) => message.text())], name).toEqual([]);
}

async function checkSignIn(page: Page): Promise<void> {
  const signIn = page.getByText("Sign In");
  await signIn.waitFor();
  await check(page, "welcome");
  // The wait for the new window starts before the click. Started after it, it could miss a window
  // that opens at once.
  const [site] = await Promise.all([page.context().waitForEvent("page"), signIn.click()]);
  await site.getByLabel("Password").waitFor();
  await checkServerPage(site, "sign-in page");
  await site.getByText("Create an account").click();
  await site.getByLabel("Name").waitFor();
  await checkServerPage(site, "page for a new account");
  await site.close();
  // The sign-in was left unfinished, so the page starts afresh before createAccount uses it.
  await page.reload();
}

/** On 1366 × 768 pixels, less a taskbar and the window's title, everything in the main menu is in sight. */
async function checkSmallScreen(page: Page): Promise<void> {
  const usualSize = page.viewportSize()!;
  // Leaves 78 of the 768 pixels to the taskbar and the window's title.
  const height = 690;
  await page.setViewportSize({ width: 1366, height });
  // The lower edge of the last button decides for the whole menu. With its top at 650 and a height
  // of 48 it would end at 698, which is 8 pixels too low.
  const { y, height: ownHeight } = (await page.locator(".MainMenu").getByRole("button").last().boundingBox())!;
  expect.soft(y + ownHeight, "end of the main menu").toBeLessThanOrEqual(height);
  // The checks that follow rely on the tall window, in which little is scrolled out of sight.
  await page.setViewportSize(usualSize);
}

/** Checks the screens that belong to no app. */
async function checkSharedScreens(page: Page, patterns: readonly string[]): Promise<void> {
  const isShared = (pattern: string) => !allApps.some((app) => pattern.startsWith(homeOf(app)));
  // No uids are passed, so a shared screen that needs one would fail in fillIn.
  for (const pattern of patterns.filter(isShared)) await checkRoute(page, fillIn(pattern));
  // Set directly, because goTo would wait for the frame, which the error screen does not have.
  await setAddress(page, "/yoskel/classic/1/1/theory");
  await errorScreen(page).waitFor();
  await check(page, "error screen");

  await goTo(page, "/account");
  // checkOverlay closes the dialog with Escape, so the deletion is never confirmed.
  await button(page, "Delete account").click();
  await checkOverlay(page, "dialog", "dialog without a title");
  await goTo(page, "/settings/kivrel");
  await card(page, "Volumes").click();
  await checkOverlay(page, "dialog", "dialog with sliders");
  await page.getByRole("combobox").first().click();
  await checkOverlay(page, "listbox", "drop-down list");
  await button(page, "More").click();
  await checkOverlay(page, "menu", "menu of the header");
}

/** The first drill of every type while it runs, and what a new user is shown before it. */
async function checkDrills(page: Page, app: AppId): Promise<void> {
  const addresses = new Map<DrillType, string>();
  // Goes through the drills in order until there is no next one. Each type keeps the address of
  // its first drill, so types A, A, B lead to two addresses.
  for (let at: ClassicModeDrill | undefined = new ClassicModeDrill(app, 1, 1, 1); at; at = at.getNextDrill()) {
    if (!addresses.has(at.type)) addresses.set(at.type, `${homeOf(app)}/classic/${at.level}/${at.chapter}/${at.drill}`);
  }
  if (app === AppId.KIV) {
    // On the way goTo passes a page that does not exist. The step back after the calibration
    // returns there, which is why the error screen is awaited.
    await goTo(page, "/kivrel/calibrate");
    await calibrate(page);
    // It ends with a step back.
    await errorScreen(page).waitFor();
  }
  await goTo(page, `${homeOf(app)}/classic/1/1/1`);
  // A new user of this app has to choose twice before the first drill. That is done ahead of the
  // loop, which would otherwise find these choices in place of the drill.
  for (const choice of app === AppId.YOSK ? ["Note circle", "Handwritten"] : []) {
    await card(page, choice).waitFor();
    await check(page, `choice of ${choice}`);
    await card(page, choice).click();
  }
  for (const address of addresses.values()) {
    await goTo(page, address);
    await check(page, `before ${address}`);
    // The pattern leaves out the number 0, so the wait ends only when the drill is past its
    // introduction and asks something.
    await pressUntil(page, /^(Skip|Start)$/, page.getByText(/(Question|Note): [1-9]/));
    await check(page, `during ${address}`);
    await checkDots(page, `staves of ${address}`);
  }
}

/** For buttons of which it is not known whether they come, or how often. */
async function pressUntil(page: Page, name: RegExp, awaited: Locator): Promise<void> {
  const hasArrived = async () => {
    if (await awaited.isVisible()) return true;
    // Takes whatever buttons are there now, without waiting. If there is none, nothing is clicked
    // and the next round looks again, whereas an ordinary click would wait for a button that may
    // never come.
    await button(page, name).evaluateAll(([first]: HTMLElement[]) => first?.click());
    return false;
  };
  // Put together before the polling starts, so it names the address at which the pressing began.
  const message = `${String(awaited)} at ${addressOf(page)}`;
  await expect.poll(hasArrived, { message, timeout: stepTimeoutMs }).toBe(true);
}

/** A low window shows staves smaller. Their canvases still have one pixel for each of the screen's, or lines would blur. */
async function checkDots(page: Page, name: string): Promise<void> {
  const usualSize = page.viewportSize()!;
  await page.setViewportSize({ width: 1366, height: 600 });
  // Gives for each canvas by how many pixels its own size differs from the space it takes on the
  // screen. It counts one screen pixel for each CSS pixel.
  const countMissing = () =>
    page.locator("canvas:visible").evaluateAll((canvases: HTMLCanvasElement[]) =>
      canvases.map((canvas) => {
        const { left, right, top, bottom } = canvas.getBoundingClientRect();
        // The edges are rounded, not the width, as the screen's pixels lie between them. From 10.4
        // to 110.6 the canvas covers 111 − 10 = 101 pixels, although its width of 100.2 would
        // round to 100.
        const [width, height] = [Math.round(right) - Math.round(left), Math.round(bottom) - Math.round(top)];
        return Math.abs(width - canvas.width) + Math.abs(height - canvas.height);
      }),
    );
  // Polled, because the staves may be drawn again some time after the resizing. The 0 makes a
  // screen without a canvas pass.
  await expect.poll(async () => Math.max(0, ...(await countMissing())), { message: name }).toBe(0);
  await page.setViewportSize(usualSize);
}

async function makeCustomTraining(page: Page, app: AppId): Promise<Made> {
  // Visited before this user has made anything, so it is the empty list that is checked here.
  await checkRoute(page, `${homeOf(app)}/customtraining`);
  await goTo(page, `${homeOf(app)}/customtraining/quickcustomdrill/new`);
  await walkThroughEditor(page, app, "Quick");
  const save = button(page, /^Save/);
  await save.click();
  // While the editor is open, the address still ends in "new", and readUid would return that word
  // as the uid.
  await save.waitFor({ state: "detached" });
  // The fields are evaluated from top to bottom, so the uid of the quick drill is read before
  // makeProgram leaves its address.
  return {
    quickDrill: readUid(page, "quickcustomdrill"),
    withChapters: await makeProgram(page, app, true),
    withoutChapters: await makeProgram(page, app, false),
  };
}

/**
 * Returns the part of the address that follows the given one: "c1" for "chapter" in
 * "/chapter/c1/drill/d1". It throws if the address has no such part.
 */
const readUid = (page: Page, after: string) => new RegExp(`/${after}/([^/]+)`).exec(addressOf(page))![1]!;

async function makeProgram(page: Page, app: AppId, hasChapters: boolean): Promise<Program> {
  await goTo(page, `${homeOf(app)}/customtraining/customprogram/new`);
  await page.getByRole("textbox", { name: "Name", exact: true }).fill("Course");
  await page.getByRole("textbox", { name: "Description", exact: true }).fill("For the first year");
  await page.getByRole("switch", { name: "Chapters" }).setChecked(hasChapters);
  await card(page, "Save").click();
  await title(page, "Course").waitFor();
  // Works whether the new program opens in edit mode or not, since nothing is pressed once the
  // button to leave that mode is there.
  await pressUntil(page, /^Enter edit mode$/, button(page, "Exit edit mode"));
  if (hasChapters) {
    await button(page, "Add a chapter").click();
    await page.getByRole("dialog").getByRole("textbox").fill("Beginning");
    await check(page, "dialog with a text field");
    await page.keyboard.press("Enter");
    // Opens the chapter, so that the drill added next lies inside it and not beside it.
    await card(page, "Beginning").dblclick();
  }
  await card(page, "Add a drill").click();
  await walkThroughEditor(page, app, "Homework");
  await card(page, "Homework").click();
  await check(page, "edit mode");
  await card(page, "Homework").click({ button: "right" });
  await checkOverlay(page, "menu", "menu of a card");
  await button(page, "Exit edit mode").click();
  // In edit mode a click on the card does not open the drill, so the mode has to be over before
  // the next click.
  await button(page, "Enter edit mode").waitFor();
  await card(page, "Homework").click();
  // The uids are read from the address, which must have reached the drill by then.
  await page.waitForURL(/\/drill\//);
  const chapter = hasChapters ? readUid(page, "chapter") : undefined;
  return { uid: readUid(page, "customprogram"), chapter, drill: readUid(page, "drill") };
}

/** The choices that each step before the options needs, by the step's title. */
const editorSteps: Readonly<Record<AppId, Readonly<Record<string, readonly string[]>>>> = {
  [AppId.ZAV]: { "Step one": [], "Step two": ["perfect fourth", "perfect fifth"] },
  [AppId.KIV]: { "Step one": [], "Step two": [], "Step three": [], "Step four": [] },
  [AppId.YOSK]: { "Step one": [], "Step two": ["G4", "C5"], "Step three": [] },
};

async function walkThroughEditor(page: Page, app: AppId, name: string): Promise<void> {
  if (app === AppId.KIV) {
    // A model brings its rhythms along.
    await page.getByRole("combobox", { name: "existing drill" }).first().click();
    await page.getByRole("option", { name: "Level 1" }).click();
    await page.locator("[role=listbox]").waitFor({ state: "detached" });
  }
  // Object.entries keeps the order in which the titles are written, so the table has to list the
  // steps as the editor shows them.
  for (const [step, choices] of Object.entries(editorSteps[app])) {
    await page.getByText(step, { exact: true }).waitFor();
    for (const choice of choices) {
      // The editor starts from the choices of the last drill.
      if ((await card(page, choice).getAttribute("aria-pressed")) === "false") await card(page, choice).click();
    }
    await check(page, `${step} of the editor of ${app}`);
    await card(page, "Next step").click();
  }
  await page.getByRole("textbox", { name: "Name" }).fill(name);
  // Must equal the number of answers that checkResults gives, or the drill would not end with the
  // last of them.
  if (app === AppId.ZAV && name === "Homework") await page.getByRole("slider", { name: "Questions" }).fill("20");
  await check(page, `options in the editor of ${app}`);
  await card(page, "Finish").click();
}

/** The score then stands on the program's leaderboards. */
async function checkResults(page: Page, { uid, chapter, drill }: Program): Promise<void> {
  // The address has a chapter in it, so this needs the program with chapters.
  await goTo(page, `/zavelin/customtraining/customprogram/${uid}/chapter/${chapter}/drill/${drill}`);
  // Stops at question 0, where the introduction is over but nothing has been answered yet.
  await pressUntil(page, /^Skip$/, page.getByText("Question: 0"));
  await answerWithFifths(page, 20);
  await results(page).waitFor();
  await check(page, "results");
}

/** The page of the server to which the mail with an invitation links. */
async function checkInvitation(page: Page, { uid }: Program): Promise<void> {
  await goTo(page, `/kivrel/customtraining/customprogram/${uid}/share`);
  await page.getByLabel("Program code").waitFor();
  // The main part of the screen must hold exactly one button, as evaluate refuses a locator that
  // matches several elements.
  const mail = await page
    .getByRole("main")
    .getByRole("button")
    .evaluate((send: HTMLElement) => {
      let address = "";
      // Replaced so that the click hands over the address instead of opening a mail program. The
      // address is read right after the click, so this works only as long as the button opens the
      // mail without a delay.
      window.open = (opened) => ((address = String(opened)), null);
      send.click();
      return decodeURIComponent(address);
    });
  const site = await page.context().newPage();
  const response = await site.goto(/http\S+\/join\/\w+/.exec(mail)![0]);
  // Going to a page does not fail on an error status, so the status is compared here.
  expect(response?.status()).toBe(200);
  await checkServerPage(site, "invitation page");
}
