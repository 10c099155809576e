import type { BrowserWindow } from "electron";

type Electron = Pick<typeof import("electron"), "BrowserWindow" | "screen">;

/** The suite, as far as the window of the sign-in page has to know it. */
interface SignIn {
  readonly scheme: string;
  readonly isSignInPage: (url: string) => boolean;
  readonly onAnswer: (link: string) => void;
}

const unreachablePage = `data:text/html;charset=utf-8,${encodeURIComponent(`
  <title>Sign In</title>
  <body style="display: grid; place-content: center; height: 90vh; font: 20px sans-serif">
  The account server cannot be reached. Close this window and try again later.
`)}`;

/** The code of a navigation that was prevented. */
const aborted = -3;

/**
 * Shows the sign-in page in a window of our own, and catches the link with which it answers. From the system's browser
 * that link would reach only a packaged program on macOS and Linux.
 */
export function openSignInWindow(electron: Electron, parent: BrowserWindow, signIn: SignIn): BrowserWindow {
  const height = Math.min(760, electron.screen.getPrimaryDisplay().workAreaSize.height);
  const window = new electron.BrowserWindow({ parent, width: 960, height, backgroundColor: "#fff" });
  window.setMenuBarVisibility(false);
  const { webContents } = window;
  let isAnswered = false;
  // The window never leaves the sign-in page, so no other can send the link.
  const takeAnswer = (url: string) => {
    if (isAnswered || !url.startsWith(`${signIn.scheme}:`)) return;
    isAnswered = true;
    window.close();
    signIn.onAnswer(url);
  };
  const follow = (event: { readonly url: string; preventDefault(): void }) => {
    if (signIn.isSignInPage(event.url)) return;
    event.preventDefault();
    takeAnswer(event.url);
  };
  webContents.on("will-navigate", follow);
  webContents.on("will-redirect", follow);
  // The two events above are not promised for schemes that an app has registered itself. This one cannot hold anything up.
  webContents.on("did-start-navigation", ({ url, isMainFrame }) => {
    if (isMainFrame) takeAnswer(url);
  });
  webContents.on("did-fail-load", (_event, errorCode, _description, _url, isMainFrame) => {
    // Electron itself would leave the window white.
    if (isMainFrame && errorCode !== aborted) void window.loadURL(unreachablePage);
  });
  webContents.setWindowOpenHandler(() => ({ action: "deny" }));
  return window;
}
