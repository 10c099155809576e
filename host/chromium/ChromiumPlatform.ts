import { join } from "node:path";
import type { DesktopPlatform, DesktopWindow, HostEvents, WindowSettings } from "../DesktopPlatform";
import { openProfile } from "../openProfile";
import { ChromiumWindow } from "./ChromiumWindow";
import { browserFlags } from "./browserFlags";
import { claimSingleInstance } from "./claimSingleInstance";
import { findBrowser } from "./findBrowser";

/**
 * Opens the suite in the Chromium, Chrome or Edge of the machine. There is no menu: the browser has keys of its own for
 * what ours offers.
 */
export class ChromiumPlatform implements DesktopPlatform {
  private profile!: string;
  private host!: HostEvents;

  constructor(
    private readonly appName: string,
    private readonly scheme: string,
  ) {}

  start(host: HostEvents): Promise<boolean> {
    this.host = host;
    this.profile = openProfile(this.appName, "browser");
    const address = process.platform === "win32" ? pipeFor(this.profile) : join(this.profile, "instance");
    return claimSingleInstance(address, host.onSecondLaunch);
  }

  openWindow(settings: WindowSettings): DesktopWindow {
    const onClosed = () => {
      settings.onClosed();
      // On macOS too: without an icon in the dock nothing could bring the window back.
      this.quit();
    };
    const flags = browserFlags(this.appName, this.profile, settings);
    const window = new ChromiumWindow({ ...settings, onClosed }, this.host, this.scheme, findBrowser(), flags);
    for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => void window.finish().then(() => this.quit()));
    return window;
  }

  /** The browser is the machine's, and so are its updates. */
  async checkForUpdates(): Promise<void> {}

  quit(): void {
    process.exit();
  }
}

/** A pipe's name may hold anything but a backslash. */
function pipeFor(folder: string): string {
  return `\\\\.\\pipe\\${folder.replaceAll("\\", "/")}`;
}
