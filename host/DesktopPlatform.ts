/** The runtime under the desktop host: the `electron` package, or a browser that the machine already has. */
export interface DesktopPlatform {
  /** False when another launch is running: that one has then been told this command line. */
  start(host: HostEvents): Promise<boolean>;
  openWindow(settings: WindowSettings): DesktopWindow;
  checkForUpdates(): Promise<void>;
  quit(): void;
}

export interface HostEvents {
  onSecondLaunch: (commandLine: readonly string[]) => void;
  /** A link that the system hands on: any program or web page may have sent it. */
  onLink: (url: string) => void;
  onActivate: () => void;
  onPageRequest: (method: string, url: string) => Promise<PageAnswer>;
}

/** A file on the disk, perhaps with other content than it has there, or one of the page renderer's network error codes. */
export type PageAnswer = { path: string; content?: Buffer } | { error: number };

export interface WindowSettings {
  /** Under this name the platform remembers where the window was. */
  name: string;
  /** The window never shows an address outside this one. */
  url: string;
  width: number;
  height: number;
  minWidth: number;
  minHeight: number;
  backgroundColor: string;
  menu: readonly MenuEntry[];
  /** Whether an address that the page wants to show, but not in this window, may go to the system browser. */
  opensOutside: (url: string) => boolean;
  isSignInPage: (url: string) => boolean;
  /** A link that the sign-in page itself has sent. */
  onSignInAnswer: (url: string) => void;
  onClosed: () => void;
}

export interface MenuEntry {
  label?: string;
  role?: string;
  type?: "separator";
  accelerator?: string;
  visible?: boolean;
  submenu?: MenuEntry[];
}

export interface DesktopWindow {
  /** Brings a minimised window back first. */
  focus(): void;
  /** In the page. Nobody hears of a failure. */
  run(script: string): void;
}
