/*
 * Drives the built host as its user would, with the window's page on one side and a local web
 * server on the other. Before the tests, the program is built and a small page is written that
 * points to that server. Each test starts the program, acts on its page and expects the process to
 * end with code 0. The tests share the server, its list of requests and, but for the last one, a
 * data folder, so a host has to be gone before the next test starts its own.
 */
import { once } from "node:events";
import { mkdirSync, mkdtempSync, statSync, writeFileSync } from "node:fs";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { buildHost } from "../scripts/buildHost";
import { waitLimitMs } from "../scripts/timeLimitsForTests";
import { closeHost, driveHost, removeFolderWithProfiles, startHost, type DrivenHost } from "./driveHost";

const folder = mkdtempSync(join(tmpdir(), "lorvan-host-"));
const program = join(folder, "main.js");
const dataFolder = join(folder, "data");

const strangersLink = "lorvan://lorvan/app/#/?auth=stranger";
const leadTo = (link: string) => `<meta http-equiv="refresh" content="0;url=${link}">`;
/**
 * `/sign-in` leads to a `lorvan:` address at once, as a finished sign-in does. `/help` tries the
 * same with a stranger's `auth` in three ways: as an image, in a frame and by a refresh. Other
 * paths get the plain text that the server falls back to.
 */
const pages: Readonly<Record<string, string>> = {
  "/sign-in": leadTo("lorvan://lorvan/app/#/?auth=abc"),
  "/help": `<img src="${strangersLink}"><iframe src="${strangersLink}"></iframe>${leadTo(strangersLink)}`,
};

const requests: string[] = [];

/** The sign-in page and the account server, and under another name a stranger's site. */
const site = createServer((request, response) => {
  requests.push(request.url!);
  // The page has another origin than this server, and without the header its script could not read
  // the text of `/data`.
  response.setHeader("Access-Control-Allow-Origin", "https://lorvan");
  response.setHeader("Content-Type", "text/html");
  response.end(pages[request.url!] ?? "answer of the server");
});

beforeAll(async () => {
  site.listen(0, "127.0.0.1");
  // Port 0 lets the system choose one, so the address can be put together only after `listening`.
  await Promise.all([buildHost(folder), once(site, "listening")]);
  const address = `http://suite.localhost:${(site.address() as AddressInfo).port}`;
  mkdirSync(join(folder, "build"));
  writeFileSync(
    join(folder, "build", "index.html"),
    `<!doctype html>
    <title>Lorvan</title>
    <meta name="sign-in-origin" content="${address}">
    <a target="_blank" href="${address}/sign-in">Sign In</a>
    <a target="_blank" href="${address}/left-open">Left open</a>
    <a href="${address.replace("suite", "stranger")}/help">Help</a>
    <button onclick="hasChange = true; window.dispatchEvent(new Event('sendingstart'))">Change something</button>
    <p></p>
    <output></output>
    <script>
    document.querySelector("output").textContent = location.hash;
    // What only the part after "#" tells belongs to the next load of the page, not to this one.
    onhashchange = () => history.replaceState(null, "", "#/answered-too-early");
    addEventListener("keydown", (event) => (window.lastKey = { event, wasFree: !event.defaultPrevented }));
    let hasChange = false;
    addEventListener("hostclosing", (event) => {
      if (!hasChange) return;
      event.preventDefault();
      fetch("${address}/change").then(() => (hasChange = false));
    });
    fetch("${address}/data").then(async (answer) => (document.querySelector("p").textContent = await answer.text()));
    </script>`,
  );
});

afterAll(async () => {
  site.close();
  await removeFolderWithProfiles(folder);
});

test("a window follows the sign-in page and a second launch, but no stranger, and never leaves its page", async () => {
  const { process: host, page } = await driveHost(program, dataFolder);
  onTestFinished(() => void host.kill());
  page.context().setDefaultTimeout(waitLimitMs);
  await page.getByText("answer of the server").waitFor();
  // The profile holds what signs the user in.
  if (process.platform !== "win32") expect(statSync(join(dataFolder, "browser")).mode & 0o077).toBe(0);

  const refused = [
    "ControlOrMeta+s",
    "ControlOrMeta+Shift+p",
    "ControlOrMeta+u",
    "ControlOrMeta+Shift+Delete",
    "F1",
    "F12",
  ];
  const free = ["ControlOrMeta+c", "ControlOrMeta+Delete", "u", "Escape"];
  for (const key of [...refused, ...free]) {
    await page.keyboard.press(key);
    // `wasFree` was noted when the key reached the page's own listener, and the event is asked
    // again now that all listeners are done. A refused key has to give true and true, a free one
    // true and false: the page gets its turn before the host refuses.
    const [wasFree, isRefused] = await page.evaluate<boolean[]>("[lastKey.wasFree, lastKey.event.defaultPrevented]");
    expect({ key, wasFree, isRefused }).toEqual({ key, wasFree: true, isRefused: refused.includes(key) });
  }

  const visited: string[] = [];
  page.on("framenavigated", (frame) => visited.push(frame.url()));
  // Waiting starts before the click, or the tab could open unnoticed. It stays where it is, so
  // that the sign-in finds a second tab of the same origin open.
  const isLeftOpen = page.context().waitForEvent("page", (tab) => tab.url().endsWith("/left-open"));
  await page.getByText("Left open").click();
  await (await isLeftOpen).waitForLoadState();
  await page.getByText("Sign In").click();
  await page.getByText("#/?auth=abc").waitFor();

  // By its address: on a busy machine the tab of the sign-in page may be reported only now, as it closes.
  const strangerHasTried = page
    .context()
    .waitForEvent("page", (tab) => tab.url().endsWith("/help"))
    .then((tab) => tab.waitForLoadState());
  // This link has no `target` and would by itself replace the app in its window.
  await page.getByText("Help").click();
  await strangerHasTried;
  const openPages = () => Array.from(page.context().pages(), (open) => new URL(open.url()).pathname);
  // After the sign-in both `/sign-in` and `/left-open` have to be gone, while the stranger's tab
  // may stay. Tabs close in their own time, hence the retries.
  await vi.waitFor(() => expect(openPages()).toEqual(["/app/", "/help"]));

  const second = startHost(program, dataFolder, "", "lorvan://anything/path?a=1#/zavelin");
  // Code 0 and no signal: the second process ends by itself, and its link shows up in the first
  // one's window.
  expect(await once(second, "exit")).toEqual([0, null]);
  // The address changes before the page loads again, and the page must not be closed in between.
  await page.getByText("#/zavelin").waitFor();
  // Query and fragment are those of the link, while `anything/path` gives way to the page's own
  // address.
  expect(page.url()).toBe("https://lorvan/app/?a=1#/zavelin");
  // Covers both the stranger's host name and `auth=stranger`, in each address that a frame of the
  // window went to.
  expect(visited.join()).not.toContain("stranger");

  expect(await closeHost({ process: host, page })).toBe(0);
});

test.each([
  {
    way: "closes its window",
    // With `runBeforeUnload` the call does not wait until the page is gone, so the test waits for
    // the host's exit instead.
    end: ({ page }: DrivenHost) => void page.close({ runBeforeUnload: true }).catch(() => {}),
  },
  // Windows has no signals, and ends such a host at once.
  ...(process.platform === "win32"
    ? []
    : [{ way: "presses Ctrl+C", end: ({ process: host }: DrivenHost) => void host.kill("SIGINT") }]),
])("a window that was loaded anew stays, and its page sends the last change when the user $way", async ({ end }) => {
  const driven = await driveHost(program, dataFolder);
  const { process: host, page } = driven;
  onTestFinished(() => void host.kill("SIGKILL"));
  page.context().setDefaultTimeout(waitLimitMs);
  // Otherwise the one who drives the page would answer in the host's place.
  page.on("dialog", () => {});
  await page.getByText("Change something").click();
  // The new document begins with `hasChange` false, so the change has to be made once more.
  await page.reload();
  await page.getByText("Change something").click();
  // From here on, `/change` can only come from the page's answer to `hostclosing`.
  requests.length = 0;
  const hasEnded = once(host, "exit");
  end(driven);
  expect(await hasEnded).toEqual([0, null]);
  expect(requests).toContain("/change");
});

test("a window whose page hangs can be closed", async () => {
  const { process: host, page } = await driveHost(program, dataFolder);
  // SIGKILL cannot be caught, so it also ends a host that is still waiting for its page.
  onTestFinished(() => void host.kill("SIGKILL"));
  // The endless loop starts from a timer, because `evaluate` itself would never return from it.
  await page.evaluate("void setTimeout(() => { for (;;); })");
  const hasEnded = once(host, "exit");
  page.close({ runBeforeUnload: true }).catch(() => {});
  expect(await hasEnded).toEqual([0, null]);
});

test("a window opens within a screen that is smaller than its usual size", async () => {
  const smallScreen = "--headless=new --screen-info={1366x700}";
  const { process: host, page } = await driveHost(program, join(folder, "small-screen"), smallScreen);
  onTestFinished(() => void host.kill());
  const measure = () => page.evaluate<number[]>("[screenX, screenY, outerWidth, outerHeight]");
  // The width of 1366 is below the minimum of 1378, so no minimum applies and the window fills the
  // screen.
  await expect.poll(measure).toEqual([0, 0, 1366, 700]);
  expect(await closeHost({ process: host, page })).toBe(0);
});
