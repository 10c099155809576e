/*
 * Runs the host's decisions without a real window or runtime. The fake platform keeps the events
 * and window settings that `runHost` hands over, and the tests call them as a runtime would.
 * Scripts meant for the window run against a fake page, where a reload notes the place that was
 * pushed before it. Both logs, the host's and the page's, end in one list, so a token that leaks
 * into either is found.
 */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { runInNewContext } from "node:vm";
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import type { DesktopPlatform, HostEvents, WindowSettings } from "./DesktopPlatform";
import { runHost } from "./runHost";

const buildFolder = mkdtempSync(join(tmpdir(), "lorvan-build-"));
const pageFile = join(buildFolder, "index.html");
const loaded: string[] = [];
const log: string[] = [];
let host: HostEvents;
let settings: WindowSettings;

/** The page as the host's scripts find it. */
const page = {
  place: "",
  history: { pushState: (_state: unknown, _title: string, place: string) => void (page.place = place) },
  location: { reload: () => void loaded.push(page.place) },
  console: { log: (text: string) => void log.push(text) },
};

const platform: DesktopPlatform = {
  start: async (events) => {
    host = events;
    return true;
  },
  openWindow: (wanted) => {
    settings = wanted;
    // The fake page is the script's global object, so `history`, `location` and `console` in it
    // are the fakes above.
    return { focus: () => {}, run: (script) => void runInNewContext(script, page) };
  },
  checkForUpdates: async () => {},
  quit: () => {},
};

beforeEach(async () => {
  loaded.length = log.length = 0;
  vi.spyOn(console, "log").mockImplementation((text: string) => void log.push(text));
  // Otherwise each run would add another handler for uncaught exceptions to the test's own
  // process.
  vi.spyOn(process, "on").mockReturnThis();
  // Written anew each time, because the last test leaves a page that cannot be opened.
  writeFileSync(pageFile, "<p>Lorvan</p>");
  await runHost(platform, "Lorvan", buildFolder);
});

afterAll(() => rmSync(buildFolder, { recursive: true }));

// Only the last argument counts, so a link before `--verbose` is passed over. `%61uth` decodes to
// `auth` and is refused like the plain word, also after a `?` within the fragment. An address with
// a space in its host cannot be parsed and is dropped without an error.
test.each([
  { launch: ["lorvan://anything/path?a=1#/zavelin"], loads: ["/app/?a=1#/zavelin"] },
  { launch: ["lorvan://lorvan/app/#/?auth=token"], loads: [] },
  { launch: ["lorvan://lorvan/app/#/about?a=1&%61uth=token"], loads: [] },
  { launch: ["lorvan://lorvan/app/", "--verbose"], loads: [] },
  { launch: ["https://lorvan/app/?auth=token"], loads: [] },
  { launch: ["lorvan://no address"], loads: [] },
  { launch: [], loads: [] },
])("a second launch with $launch loads $loads and logs no token", ({ launch, loads }) => {
  host.onSecondLaunch(["main.js", ...launch]);
  expect(loaded).toEqual(loads);
  expect(log.join()).not.toContain("token");
});

test("the answer of the sign-in page is loaded and not logged", () => {
  // The same link is refused on a second launch; here it comes through the window's own sign-in.
  settings.onSignInAnswer("lorvan://lorvan/app/#/?auth=token");
  expect(loaded).toEqual(["/app/#/?auth=token"]);
  expect(log.join()).not.toContain("token");
});

test.each([
  { url: "https://example.org/", opens: true },
  { url: "http://suite.localhost:17440/?callback=x", opens: true },
  { url: "mailto:someone@example.org", opens: true },
  { url: "file:///etc/passwd", opens: false },
  { url: "javascript:alert(1)", opens: false },
  { url: "other-program://run", opens: false },
])("$url goes to the system browser: $opens", ({ url, opens }) => {
  expect(settings.opensOutside(url)).toBe(opens);
});

test("a link that comes after the window was closed is dropped", () => {
  settings.onClosed();
  host.onLink("lorvan://lorvan/app/?a=1");
  expect(loaded).toEqual([]);
});

test("a page whose script is missing is not opened", async () => {
  // The build folder holds no such script.
  writeFileSync(pageFile, '"./assets/index-a1.js"');
  await expect(runHost(platform, "Lorvan", buildFolder)).rejects.toThrow("index-a1.js");
});
