import type { Server } from "node:http";
import type { AddressInfo } from "node:net";
import type { DesktopWindow, HostEvents, WindowSettings } from "../DesktopPlatform";
import { fitToScreen } from "../fitToScreen";
import { canClose, letPageFinish } from "../letPageFinish";
import { BrowserPipe, type BrowserEvent } from "./BrowserPipe";
import { refuseBrowserKeys } from "./refuseBrowserKeys";
import { servePageFiles } from "./servePageFiles";

interface Rectangle {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/**
 * A browser asks the user before it closes a window whose page objects. The host answers that question in their place. The
 * page can object only while it sends something: a browser that is steered would wait for the answer of a hanging one for
 * ever.
 */
const objectWhileBusy = `{
  const object = (event) => ${canClose} || event.preventDefault();
  addEventListener("sendingstart", () => addEventListener("beforeunload", object));
  addEventListener("sendingend", () => removeEventListener("beforeunload", object));
}`;

/**
 * An app window of a browser. The browser knows no scheme but its own, so the page stands under the same address
 * with https:, and each request for it is led to our own files before its name is looked up.
 */
export class ChromiumWindow implements DesktopWindow {
  private readonly origin: string;
  private readonly files: Server;
  private readonly browser: BrowserPipe;
  /** The session and the frame of the page; absent until its window has opened. */
  private page?: { sessionId: string; frameId: string };
  /** The address for which the page has just asked a new window. */
  private wanted = "";
  /** The main frames of the other tabs that show the sign-in page at the moment. */
  private readonly signInFrames = new Set<string>();
  private resizeTimer?: NodeJS.Timeout;
  /** Whether the page is about to load anew, or to show something else. */
  private isNavigating = false;

  constructor(
    private readonly settings: WindowSettings,
    host: HostEvents,
    private readonly scheme: string,
    program: string,
    flags: string[],
  ) {
    this.origin = new URL(this.toBrowser(settings.url)).origin;
    this.files = servePageFiles((method, path) => host.onPageRequest(method, this.fromBrowser(this.origin + path)));
    this.browser = new BrowserPipe(
      program,
      flags,
      (event) => this.onEvent(event),
      (exitCode) => {
        if (!this.page) console.error(explainMissingWindow(program));
        process.exitCode = exitCode;
        settings.onClosed();
      },
    );
    const { browser, origin } = this;
    // Without `sysex` the browser would still ask before the page may hear a keyboard.
    const permission = { name: "midi", sysex: true };
    browser.tell("Browser.setPermission", { origin, permission, setting: "granted" });
    browser.tell("Target.setAutoAttach", { autoAttach: true, waitForDebuggerOnStart: true, flatten: true });
  }

  focus(): void {
    this.browser.tell("Page.bringToFront", {}, this.page?.sessionId);
  }

  run(script: string): void {
    this.browser.tell("Runtime.evaluate", { expression: script, userGesture: true }, this.page?.sessionId);
  }

  /** Resolves when the page has nothing left to send. */
  finish(): Promise<void> {
    return letPageFinish(async () => {
      const answer = await this.browser.ask("Runtime.evaluate", { expression: canClose }, this.page?.sessionId);
      return answer.result.value;
    });
  }

  private onEvent({ method, params, sessionId }: BrowserEvent): void {
    const isOwnPage = sessionId === this.page?.sessionId;
    switch (method) {
      case "Fetch.requestPaused": {
        const { requestId, frameId, request } = params;
        if (request.url.startsWith(`${this.origin}/`)) {
          const { port } = this.files.address() as AddressInfo;
          const url = request.url.replace(this.origin, `http://127.0.0.1:${port}`);
          this.browser.tell("Fetch.continueRequest", { requestId, url }, sessionId);
        } else if (frameId === this.page?.frameId) {
          // Aborted, so that the page stays as it is. What it wanted to show gets a window as if it had asked for one.
          this.browser.tell("Fetch.failRequest", { requestId, errorReason: "Aborted" }, sessionId);
          this.run(`open(${JSON.stringify(request.url)}, "_blank", "noreferrer")`);
        } else {
          this.browser.tell("Fetch.continueRequest", { requestId }, sessionId);
        }
        break;
      }
      case "Target.attachedToTarget":
        if (params.targetInfo.type === "page") this.onPageOpened(params.sessionId, params.targetInfo.targetId);
        this.browser.tell("Runtime.runIfWaitingForDebugger", {}, params.sessionId);
        break;
      case "Target.detachedFromTarget":
        if (params.sessionId === this.page?.sessionId) this.browser.tell("Browser.close", {});
        break;
      case "Page.windowOpen":
        if (isOwnPage) this.wanted = params.url;
        break;
      case "Page.frameRequestedNavigation":
        if (isOwnPage && params.disposition !== "currentTab") this.wanted = params.url;
        else if (isOwnPage) this.isNavigating = true;
        break;
      case "Page.frameStartedNavigating":
        if (isOwnPage && params.navigationType !== "sameDocument") this.isNavigating = true;
        break;
      case "Page.frameStoppedLoading":
        if (isOwnPage) this.isNavigating = false;
        break;
      case "Page.javascriptDialogOpening":
        if (!isOwnPage || params.type !== "beforeunload") break;
        this.browser.tell("Page.handleJavaScriptDialog", { accept: this.isNavigating }, sessionId);
        if (this.isNavigating) break;
        void this.finish().then(() => this.browser.tell("Target.closeTarget", { targetId: this.page!.frameId }));
        break;
      case "Page.frameNavigated": {
        const { id, parentId, url } = params.frame;
        if (!parentId && this.settings.isSignInPage(url)) this.signInFrames.add(id);
        else this.signInFrames.delete(id);
        break;
      }
      case "Page.frameResized":
        if (!isOwnPage) break;
        clearTimeout(this.resizeTimer);
        this.resizeTimer = setTimeout(() => void this.keepMinimumSize(), 250);
        break;
      case "Network.requestWillBeSent": {
        const { type, frameId = "", request } = params;
        const { url, urlFragment = "" } = request;
        // From any other page the link could end a running drill, or sign the window into a stranger's account.
        if (!url.startsWith(`${this.scheme}:`) || type !== "Document" || !this.signInFrames.has(frameId)) break;
        // Also those that a double click has opened: an answer from one of them would later end a drill.
        for (const targetId of this.signInFrames) this.browser.tell("Target.closeTarget", { targetId });
        this.settings.onSignInAnswer(url + urlFragment);
      }
    }
  }

  private onPageOpened(sessionId: string, frameId: string): void {
    const { browser, origin } = this;
    if (!this.page) {
      this.page = { sessionId, frameId };
      const patterns = [{ urlPattern: `${origin}/*` }, { urlPattern: "*", resourceType: "Document" as const }];
      browser.tell("Fetch.enable", { patterns }, sessionId);
      browser.tell("Page.enable", {}, sessionId);
      const source = refuseBrowserKeys(process.platform === "darwin") + objectWhileBusy;
      // Waited for: the page gets a process of its own, which would miss a script that the old one is still taking in.
      void browser
        .ask("Page.addScriptToEvaluateOnNewDocument", { source }, sessionId)
        .finally(() => browser.ask("Page.navigate", { url: this.toBrowser(this.settings.url) }, sessionId))
        .then(() => this.openWithinScreen());
      return;
    }
    const { wanted } = this;
    this.wanted = "";
    if (wanted && !this.settings.opensOutside(this.fromBrowser(wanted))) {
      browser.tell("Page.close", {}, sessionId);
    } else if (wanted.startsWith("mailto:")) {
      browser.tell("Page.close", {}, sessionId);
      this.run(`location.href = ${JSON.stringify(wanted)}`);
    } else {
      // A normal window of this browser serves as the system browser: in it we see the sign-in site's answer,
      // although the system may not know our scheme.
      browser.tell("Page.enable", {}, sessionId);
      browser.tell("Network.enable", {}, sessionId);
    }
  }

  /**
   * The browser gives a new window the size that it was told on any screen, and a remembered one that of a larger screen.
   * Only at the start: later on, a user may draw it over two screens.
   */
  private async openWithinScreen(): Promise<void> {
    const { screen, windowId, bounds } = await this.measure();
    const { windowState, left, top } = bounds;
    const { width, height } = fitToScreen({ ...this.settings, ...bounds }, screen);
    if (windowState !== "normal" || (width === bounds.width && height === bounds.height)) return;
    const keepIn = (place: number, start: number, room: number) => Math.max(start, Math.min(place, start + room));
    const place = {
      left: keepIn(left, screen.left, screen.width - width),
      top: keepIn(top, screen.top, screen.height - height),
    };
    this.browser.tell("Browser.setWindowBounds", { windowId, bounds: { ...place, width, height } });
  }

  private async keepMinimumSize(): Promise<void> {
    const { screen, windowId, bounds } = await this.measure();
    const { minWidth, minHeight } = fitToScreen(this.settings, screen);
    const { windowState, width, height } = bounds;
    if (windowState !== "normal" || (width >= minWidth && height >= minHeight)) return;
    const size = { width: Math.max(width, minWidth), height: Math.max(height, minHeight) };
    this.browser.tell("Browser.setWindowBounds", { windowId, bounds: size });
  }

  /** The window, and what its screen has room for beside the system's bars. */
  private async measure() {
    const sessionId = this.page?.sessionId;
    const expression =
      "({ left: screen.availLeft, top: screen.availTop, width: screen.availWidth, height: screen.availHeight })";
    const { result } = await this.browser.ask("Runtime.evaluate", { expression, returnByValue: true }, sessionId);
    const { windowId, bounds } = await this.browser.ask("Browser.getWindowForTarget", {}, sessionId);
    const { left = 0, top = 0, width = 0, height = 0, windowState } = bounds;
    return { screen: result.value as Rectangle, windowId, bounds: { left, top, width, height, windowState } };
  }

  private toBrowser(url: string): string {
    return url.replace(`${this.scheme}:`, "https:");
  }

  private fromBrowser(url: string): string {
    return url.startsWith(`${this.origin}/`) ? url.replace("https:", `${this.scheme}:`) : url;
  }
}

function explainMissingWindow(program: string): string {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env;
  if (process.platform === "linux" && !DISPLAY && !WAYLAND_DISPLAY)
    return "This machine has no display to open a window on.";
  return `${program} showed no window: start it by itself to see why.`;
}
