import type { BrowserWindow as Window, MenuItemConstructorOptions } from "electron";
import { writeFile } from "node:fs/promises";
import { extname, join, resolve } from "node:path";
import type { DesktopPlatform, DesktopWindow, HostEvents, WindowSettings } from "../DesktopPlatform";
import { fitToScreen } from "../fitToScreen";
import { canClose, letPageFinish } from "../letPageFinish";
import { openProfile } from "../openProfile";
import { limitPermissions } from "./limitPermissions";
import { openSignInWindow } from "./openSignInWindow";

type Electron = typeof import("electron");

/** One of the page renderer's network error codes. */
const FAILED = -2;

export class ElectronPlatform implements DesktopPlatform {
  /** `electron` is handed in, because the same program also runs where that module cannot be loaded. */
  constructor(
    private readonly electron: Electron,
    private readonly appName: string,
    private readonly scheme: string,
  ) {}

  /** Nothing may be awaited here before the last call that has to precede Electron's readiness. */
  async start(host: HostEvents): Promise<boolean> {
    const { app, protocol } = this.electron;
    app.setName(this.appName);
    app.setPath("userData", openProfile(this.appName, "electron"));
    if (process.platform === "win32") app.setAppUserModelId(this.appName);
    if (!app.requestSingleInstanceLock()) return false;
    this.registerScheme();
    app.on("open-url", (event, url) => {
      event.preventDefault();
      host.onLink(url);
    });
    app.on("second-instance", (_event, commandLine) => host.onSecondLaunch(commandLine));
    app.on("activate", host.onActivate);
    // Without a listener Electron quits with the last window, on macOS too.
    app.on("window-all-closed", () => {});
    protocol.registerSchemesAsPrivileged([
      { scheme: this.scheme, privileges: { standard: true, secure: true, supportFetchAPI: true } },
    ]);
    app.enableSandbox();
    // Stored at the latest a second after it was written. Otherwise a power cut could take a minute of practice.
    app.commandLine.appendSwitch("enable-aggressive-domstorage-flushing");
    await app.whenReady();
    const answer = async (method: string, url: string) => {
      const file = await host.onPageRequest(method, url);
      if ("error" in file || !file.content) return file;
      // The protocol below sends nothing but files. The page fetches its sounds one by one, so one name is enough.
      const path = join(app.getPath("userData"), `sent${extname(file.path)}`);
      await writeFile(path, file.content);
      return { path };
    };
    // Deprecated, but its successor `handle` cannot answer with a network error code.
    protocol.registerFileProtocol(this.scheme, ({ method, url }, reply) => {
      // A disk without room for the sound must not leave the page waiting.
      void answer(method, url)
        .catch(() => ({ error: FAILED }))
        .then(reply);
    });
    return true;
  }

  openWindow({
    menu,
    opensOutside,
    isSignInPage,
    onSignInAnswer,
    onClosed,
    ...settings
  }: WindowSettings): DesktopWindow {
    const { app, BrowserWindow, Menu, screen, session, shell } = this.electron;
    limitPermissions(session.defaultSession, settings.url);
    // Before the window: setting the menu would show the hidden menu bar again.
    Menu.setApplicationMenu(Menu.buildFromTemplate(menu as MenuItemConstructorOptions[]));
    const window = new BrowserWindow({
      ...settings,
      ...fitToScreen(settings, screen.getPrimaryDisplay().workAreaSize),
      windowStatePersistence: true,
      webPreferences: { backgroundThrottling: false, autoplayPolicy: "no-user-gesture-required" },
    });
    const { webContents } = window;
    const { navigationHistory } = webContents;
    let signInWindow: Window | undefined;
    const showSignInPage = (url: string) => {
      if (!signInWindow || signInWindow.isDestroyed()) {
        const signIn = { scheme: this.scheme, isSignInPage, onAnswer: onSignInAnswer };
        signInWindow = openSignInWindow(this.electron, window, signIn);
      }
      void signInWindow.loadURL(url);
      signInWindow.focus();
    };
    const openOutside = (url: string) => {
      if (isSignInPage(url)) showSignInPage(url);
      else if (opensOutside(url)) void shell.openExternal(url);
    };
    window.setMenuBarVisibility(false);
    void window.loadURL(settings.url);
    window.on("app-command", (_event, command) => {
      if (command === "browser-backward" && navigationHistory.canGoBack()) navigationHistory.goBack();
      if (command === "browser-forward" && navigationHistory.canGoForward()) navigationHistory.goForward();
    });
    webContents.setWindowOpenHandler(({ url }) => {
      openOutside(url);
      return { action: "deny" };
    });
    webContents.on("will-navigate", (event) => {
      if (event.url.startsWith(settings.url)) return;
      event.preventDefault();
      openOutside(event.url);
    });
    // Whoever quits on macOS closes more than the window, and the delay calls that off.
    let closeAgain = () => window.close();
    app.once("before-quit", () => (closeAgain = () => app.quit()));
    let isFinished = false;
    window.on("close", (event) => {
      if (isFinished) return;
      event.preventDefault();
      void letPageFinish(() => webContents.executeJavaScript(canClose)).then(() => {
        isFinished = true;
        if (!window.isDestroyed()) closeAgain();
      });
    });
    window.on("closed", onClosed);

    return {
      focus() {
        if (window.isMinimized()) window.restore();
        window.focus();
      },
      // Unheard, a failure to log in the page would be logged in the page.
      run: (script) => void webContents.executeJavaScript(script).catch(() => {}),
    };
  }

  /** LORVAN_UPDATES names the feed in which newer versions are announced. A copy built from its source has none. */
  async checkForUpdates(): Promise<void> {
    const { Notification, autoUpdater } = this.electron;
    const url = process.env["LORVAN_UPDATES"];
    if (!url) return;
    const title = `A new version of ${this.appName} is ready`;
    autoUpdater.once("update-downloaded", () =>
      new Notification({ title, body: "It opens at the next start." }).show(),
    );
    autoUpdater.setFeedURL({ url });
    autoUpdater.checkForUpdates();
  }

  quit(): void {
    this.electron.app.quit();
  }

  private registerScheme(): void {
    const { app } = this.electron;
    if (!process.defaultApp) app.setAsDefaultProtocolClient(this.scheme);
    else if (process.argv[1]) app.setAsDefaultProtocolClient(this.scheme, process.execPath, [resolve(process.argv[1])]);
  }
}
