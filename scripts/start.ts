import { once } from "node:events";
import { AccountServer, checkSharedServer, serverAddresses, settlePort } from "./accountServer";
import { hasDisplay } from "./ensureBrowser";
import { servePage, webPage } from "./servePage";
import { makeOtherSounds, setUp } from "./setUp";
import { prepareWindow, showWindow } from "./showWindow";

/** `npm start` brings everything up to date, starts the account server unless a shared one is named, and opens the window. */

console.log("Lorvan");
// Together, because fetching a program for the window can take as long as all the rest.
await Promise.all([hasDisplay() && prepareWindow(), setUp()]);
const { isShared } = serverAddresses;
if (isShared) void checkSharedServer(hasDisplay() ? undefined : webPage);
const server = isShared ? undefined : new AccountServer(webPage);
// An open suite has a server, and this start only hands its link on. Ours is needed if that suite is just closing.
if (server && (await settlePort())) server.startLater();
else await server?.start();

// This process waits for the window and the server, so that the terminal comes back when all is done.
const end = new AbortController();
for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => end.abort());
// Not waited for: the first drills need none of them.
void makeOtherSounds().catch((error: Error) => {
  // Ctrl+C also ends the processes that make them.
  if (!end.signal.aborted) console.error(`Some instruments are missing: ${error.message}`);
});
if (hasDisplay()) {
  process.exitCode = await showWindow(["dist/main.js", ...process.argv.slice(2)], end.signal);
} else {
  await servePage();
  console.log(`This machine has no display. Browsers on this machine find the page at ${webPage}`);
  if (!end.signal.aborted) await once(end.signal, "abort");
}
await server?.stop();
process.exit();
