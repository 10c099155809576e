/*
 * Checks what the platform module concludes from the browser's user agent, its network state and
 * the account server. The module parses the user agent while it loads, so each case stubs the
 * globals first, then resets the modules and imports a new copy.
 */
import { expect, test, vi } from "vitest";

const webKit = "AppleWebKit/537.36 (KHTML, like Gecko)";

test.each([
  {
    on: "the desktop host",
    agent: `Mozilla/5.0 (X11; Linux x86_64) ${webKit} Chrome/142.0.0.0 Electron/45.8.2 Safari/537.36`,
    desktop: true,
  },
  {
    on: "a Chromebook",
    agent: `Mozilla/5.0 (X11; CrOS x86_64 14541.0.0) ${webKit} Chrome/142.0.0.0 Safari/537.36`,
    desktop: true,
  },
  {
    on: "a telephone",
    agent: `Mozilla/5.0 (Linux; Android 14; Pixel 8) ${webKit} Chrome/142.0.0.0 Mobile Safari/537.36`,
    desktop: false,
  },
  { on: "something unknown", agent: "", desktop: false },
])("on $on the program runs: $desktop", async ({ agent, desktop }) => {
  vi.stubGlobal("navigator", { userAgent: agent });
  // Without the reset, the import would return the copy that was loaded for an earlier row, with
  // that row's parser.
  vi.resetModules();
  const { BrowserSupport } = await import("./platform");
  expect(BrowserSupport.isPlatformDesktop()).toBe(desktop);
});

// Opera 105 is refused by its own limit of 106, whatever its Chrome number. The last browser is
// not in the list, so `satisfies` gives undefined and `?? true` lets it through.
test.each([
  { browser: "Chrome/119.0.0.0 Safari/537.36", supported: false },
  { browser: "Chrome/120.0.0.0 Safari/537.36", supported: true },
  { browser: "Chrome/142.0.0.0 Electron/45.8.2 Safari/537.36", supported: true },
  { browser: "Chrome/119.0.0.0 Safari/537.36 OPR/105.0.0.0", supported: false },
  { browser: "Chrome/140.0.0.0 YaBrowser/25.10.0.0 Safari/537.36", supported: true },
])("$browser can run all of the suite: $supported", async ({ browser, supported }) => {
  vi.stubGlobal("navigator", { userAgent: `Mozilla/5.0 (Windows NT 10.0; Win64; x64) ${webKit} ${browser}` });
  vi.resetModules();
  const { BrowserSupport } = await import("./platform");
  expect(BrowserSupport.isBrowserSupported()).toBe(supported);
});

test.each([
  { server: "http://suite.localhost:17440", onLine: false, isOnline: true },
  { server: "https://music.example.org", onLine: false, isOnline: false },
  { server: "https://music.example.org", onLine: true, isOnline: true },
])("with the server $server, and a network: $onLine, it can be asked: $isOnline", async (row) => {
  vi.stubGlobal("navigator", { onLine: row.onLine });
  // `doMock` is not hoisted, unlike `mock`, so it can use `row`; it applies to the import below.
  vi.doMock("./build", () => ({ signInHost: row.server }));
  vi.resetModules();
  const { isOnline } = await import("./platform");
  expect(isOnline()).toBe(row.isOnline);
});
