import { PROTOCOL_NAME, answerPageRequest, pageAddress } from "./answerPageRequest";
import { buildMenuTemplate } from "./buildMenuTemplate";
import { checkBuild } from "./checkBuild";
import type { DesktopPlatform, DesktopWindow } from "./DesktopPlatform";
import { readSignInOrigin } from "./readPage";

const isMac = process.platform === "darwin";

/** Everything that the desktop host decides, whatever runtime is under it. */
export async function runHost(platform: DesktopPlatform, appName: string, buildFolder: string): Promise<void> {
  let mainWindow: DesktopWindow | undefined;

  function logEverywhere(text: string): void {
    console.log(text);
    mainWindow?.run(`console.log(${JSON.stringify(text)})`);
  }

  function processUrl(url: string): void {
    if (!mainWindow) return;
    const { protocol, search, hash } = new URL(url);
    if (protocol !== `${PROTOCOL_NAME}:`) {
      logEverywhere(`Ignoring unexpected protocol: ${protocol}`);
      return;
    }
    // Without query and fragment: they hold the answer of the sign-in page, and with it the user's token.
    logEverywhere(`Opening URL: ${pageAddress}`);
    // Not by leading the page there: when only the part after "#" is new it would stay, and answer it before it reloads.
    const place = JSON.stringify(new URL(pageAddress).pathname + search + hash);
    mainWindow.run(`history.pushState(null, "", ${place}); location.reload()`);
    mainWindow.focus();
  }

  /** Such a link may lead to a screen. It may not sign in, or a stranger could choose the account. */
  function processOutsideLink(url: string): void {
    if (!URL.canParse(url)) return;
    const { search, hash } = new URL(url);
    const parameters = new URLSearchParams((search + hash).replaceAll(/[?#]/g, "&"));
    if (parameters.has("auth")) logEverywhere("Ignoring a sign-in that does not come from the sign-in page");
    else processUrl(url);
  }

  /** The system would start any program for an address of its kind, so a link from outside text may not choose. */
  function opensOutside(url: string): boolean {
    const { protocol } = new URL(url);
    const opens = ["https:", "http:", "mailto:"].includes(protocol);
    if (!opens) logEverywhere(`Not opening an address of the protocol ${protocol}`);
    return opens;
  }

  function createWindow(): void {
    const signInOrigin = readSignInOrigin(buildFolder);
    mainWindow = platform.openWindow({
      name: "main",
      url: pageAddress,
      width: 1690,
      height: 940,
      minWidth: 1378,
      minHeight: 810,
      backgroundColor: "#fff",
      menu: buildMenuTemplate(appName, isMac),
      opensOutside,
      isSignInPage: (url) => URL.canParse(url) && new URL(url).origin === signInOrigin,
      onSignInAnswer: processUrl,
      onClosed: () => {
        mainWindow = undefined;
        if (!isMac) platform.quit();
      },
    });
  }

  process.on("uncaughtException", (error) => logEverywhere(`Unhandled exception: ${error.message}`));
  checkBuild(buildFolder);

  const isOnlyInstance = await platform.start({
    onSecondLaunch: (commandLine) => {
      const link = commandLine.at(-1);
      if (link?.startsWith(`${PROTOCOL_NAME}://`)) processOutsideLink(link);
    },
    onLink: processOutsideLink,
    onActivate: () => {
      if (!mainWindow) createWindow();
    },
    onPageRequest: (method, url) => answerPageRequest(buildFolder, method, url),
  });
  if (!isOnlyInstance) {
    logEverywhere("Other instance detected: exiting");
    platform.quit();
    return;
  }
  void platform.checkForUpdates();
  createWindow();
}
