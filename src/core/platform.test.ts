import { expect, test, vi } from "vitest";

const webKit = "AppleWebKit/537.36 (KHTML, like Gecko)";

test.each([
  {
    on: "the desktop host",
    agent: `Mozilla/5.0 (X11; Linux x86_64) ${webKit} Chrome/142.0.0.0 Electron/45.8.2 Safari/537.36`,
    desktop: true,
    supported: true,
  },
  {
    on: "a Chromebook",
    agent: `Mozilla/5.0 (X11; CrOS x86_64 14541.0.0) ${webKit} Chrome/142.0.0.0 Safari/537.36`,
    desktop: true,
    supported: true,
  },
  {
    on: "an old browser",
    agent: `Mozilla/5.0 (Windows NT 10.0; Win64; x64) ${webKit} Chrome/87.0.4280.88 Safari/537.36`,
    desktop: true,
    supported: false,
  },
  {
    on: "a telephone",
    agent: `Mozilla/5.0 (Linux; Android 14; Pixel 8) ${webKit} Chrome/142.0.0.0 Mobile Safari/537.36`,
    desktop: false,
    supported: true,
  },
  { on: "something unknown", agent: "", desktop: false, supported: false },
])("on $on the program runs: $desktop, with all it needs: $supported", async ({ agent, desktop, supported }) => {
  vi.stubGlobal("navigator", { userAgent: agent });
  vi.resetModules();
  const { BrowserSupport } = await import("./platform");
  expect(BrowserSupport.isPlatformDesktop()).toBe(desktop);
  expect(BrowserSupport.isBrowserSupported()).toBe(supported);
});
