import { EventEmitter } from "node:events";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import type { HostEvents, PageAnswer, WindowSettings } from "../DesktopPlatform";
import { ElectronPlatform } from "./ElectronPlatform";

/** As much of Electron's window as the host uses. */
class Window extends EventEmitter {
  static all: Window[] = [];
  url = "";
  isClosed = false;
  openFromPage = (_wanted: { url: string }) => {};
  /** What the page says to the question whether its window can close. */
  canClose = async () => true;
  webContents = Object.assign(new EventEmitter(), {
    setWindowOpenHandler: (handler: Window["openFromPage"]) => (this.openFromPage = handler),
    executeJavaScript: () => this.canClose(),
  });
  loadURL = async (url: string) => void (this.url = url);
  close = () => {
    let isPrevented = false;
    this.emit("close", { preventDefault: () => (isPrevented = true) });
    this.isClosed = !isPrevented;
  };
  isDestroyed = () => this.isClosed;
  setMenuBarVisibility = () => {};
  focus = () => {};

  constructor(readonly size: { height: number }) {
    super();
    Window.all.push(this);
  }

  /** Tries to lead the page to an address, and answers whether it got there. */
  navigate(url: string): boolean {
    const preventDefault = vi.fn();
    this.webContents.emit("will-navigate", { url, preventDefault });
    return preventDefault.mock.calls.length === 0;
  }
}

const signInPage = "http://suite.localhost/?callback=x";
const session = { setPermissionCheckHandler: vi.fn(), setPermissionRequestHandler: vi.fn() };
const openExternal = vi.fn();
const app = Object.assign(new EventEmitter(), {
  quit() {
    app.emit("before-quit");
    for (const window of Window.all) window.close();
  },
});
const onSignInAnswer = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  Window.all = [];
  app.removeAllListeners();
  const electron = {
    app,
    BrowserWindow: Window,
    screen: { getPrimaryDisplay: () => ({ workAreaSize: { width: 1280, height: 680 } }) },
    Menu: { setApplicationMenu: () => {}, buildFromTemplate: () => {} },
    session: { defaultSession: session },
    shell: { openExternal },
  };
  const settings: Partial<WindowSettings> = {
    url: "lorvan://lorvan/app/",
    width: 1690,
    height: 940,
    minWidth: 1378,
    minHeight: 810,
    opensOutside: () => true,
    isSignInPage: (url) => url.startsWith("http://suite.localhost/"),
    onSignInAnswer,
    onClosed: () => {},
  };
  const platform = new ElectronPlatform(electron as unknown as typeof import("electron"), "Lorvan", "lorvan");
  platform.openWindow(settings as WindowSettings);
});

test("the sign-in page gets one window of ours, which shows nothing else and closes with its answer", () => {
  for (const url of [signInPage, signInPage, "https://example.org/"]) Window.all[0]!.openFromPage({ url });
  expect(Window.all.map(({ url }) => url)).toEqual(["lorvan://lorvan/app/", signInPage]);
  expect(openExternal.mock.calls).toEqual([["https://example.org/"]]);

  const window = Window.all[1]!;
  expect(window.navigate("http://suite.localhost/new-account")).toBe(true);
  expect(window.navigate("https://stranger.example/")).toBe(false);
  expect(window.navigate("lorvan://lorvan/app/#/?auth=abc")).toBe(false);
  expect(onSignInAnswer.mock.calls).toEqual([["lorvan://lorvan/app/#/?auth=abc"]]);
  expect(window.isClosed).toBe(true);
});

test("an answer that only a started navigation tells of is taken once, and from no frame inside the page", () => {
  Window.all[0]!.openFromPage({ url: signInPage });
  const window = Window.all[1]!;
  const start = (url: string, isMainFrame: boolean) =>
    window.webContents.emit("did-start-navigation", { url, isMainFrame });
  start(signInPage, true);
  start("lorvan://lorvan/app/#/?auth=stranger", false);
  expect(window.isClosed).toBe(false);
  start("lorvan://lorvan/app/#/?auth=abc", true);
  window.navigate("lorvan://lorvan/app/#/?auth=abc");
  expect(onSignInAnswer.mock.calls).toEqual([["lorvan://lorvan/app/#/?auth=abc"]]);
  expect(window.isClosed).toBe(true);
});

test.each([
  { way: "closes the window", end: () => Window.all[0]!.close(), quits: 0 },
  { way: "quits", end: () => app.quit(), quits: 2 },
])("when the user $way, the window stays until the page has finished", async ({ end, quits }) => {
  const window = Window.all[0]!;
  const quit = vi.spyOn(app, "quit");
  const canClose = vi.spyOn(window, "canClose").mockImplementation(async () => canClose.mock.calls.length >= 3);
  end();
  expect(window.isClosed).toBe(false);
  await vi.waitFor(() => expect(window.isClosed).toBe(true));
  expect(canClose).toHaveBeenCalledTimes(3);
  // On macOS the suite would stay open otherwise, with no window.
  expect(quit).toHaveBeenCalledTimes(quits);
});

test("neither window is higher than a small screen", () => {
  Window.all[0]!.openFromPage({ url: signInPage });
  expect(Window.all.map(({ size }) => size.height)).toEqual([680, 680]);
});

test("a sign-in page that cannot be reached says so in its window", () => {
  Window.all[0]!.openFromPage({ url: signInPage });
  const window = Window.all[1]!;
  const fail = (errorCode: number) => window.webContents.emit("did-fail-load", {}, errorCode, "", signInPage, true);
  // A link that is not followed is reported in the same way.
  fail(-3);
  expect(window.url).toBe(signInPage);
  fail(-102);
  expect(decodeURIComponent(window.url)).toContain("cannot be reached");
});

test.each([
  { permission: "midi", url: "lorvan://lorvan/app/#/kivrel", isGranted: true },
  { permission: "midiSysex", url: "lorvan://lorvan", isGranted: true },
  { permission: "media", url: "lorvan://lorvan/app/", isGranted: false },
  { permission: "midi", url: signInPage, isGranted: false },
])("$url gets the permission $permission: $isGranted", ({ permission, url, isGranted }) => {
  const answer = vi.fn();
  session.setPermissionRequestHandler.mock.lastCall![0](null, permission, answer, { requestingUrl: url });
  expect(answer).toHaveBeenCalledWith(isGranted);
  expect(session.setPermissionCheckHandler.mock.lastCall![0](null, permission, url)).toBe(isGranted);
});

test("the page gets a converted sound as a file, and hears of it when there is no room for one", async () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-electron-"));
  onTestFinished(() => rmSync(folder, { recursive: true, force: true }));
  vi.stubEnv("LORVAN_DATA_FOLDER", folder);
  const ignore = () => {};
  const app = {
    setName: ignore,
    setPath: ignore,
    requestSingleInstanceLock: () => true,
    setAsDefaultProtocolClient: ignore,
    on: ignore,
    enableSandbox: ignore,
    commandLine: { appendSwitch: ignore },
    whenReady: async () => {},
    getPath: () => folder,
  };
  const protocol = { registerSchemesAsPrivileged: ignore, registerFileProtocol: vi.fn() };
  const electron = { app, protocol } as unknown as typeof import("electron");
  const onPageRequest = async () => ({ path: "a1.wav", content: Buffer.from("sound") });
  await new ElectronPlatform(electron, "Lorvan", "lorvan").start({ onPageRequest } as unknown as HostEvents);

  const ask = () =>
    new Promise<PageAnswer>((reply) =>
      protocol.registerFileProtocol.mock.lastCall![1]({ method: "GET", url: "" }, reply),
    );
  const file = (await ask()) as { path: string };
  expect(readFileSync(file.path, "utf8")).toBe("sound");
  rmSync(folder, { recursive: true });
  expect(await ask()).toEqual({ error: -2 });
});
