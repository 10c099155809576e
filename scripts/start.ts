import { spawn, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { existsSync } from "node:fs";
import { isServerRunning, startServer, stopServer } from "./accountServer";
import { ensureBrowser, hasDisplay } from "./ensureBrowser";
import { servePage, webPage } from "./servePage";
import { makeOtherSounds, setUp } from "./setUp";

/** `npm start` brings everything up to date, starts the account server on this machine and opens the window. */

/** Written once the runtime's program has been fetched, which it does by itself at its first use. */
const electronPath = "node_modules/electron/path.txt";

console.log("Lorvan");
await setUp();
// With a suite open already, this start only hands its link on.
const server = (await isServerRunning()) ? undefined : await startServer(webPage);
// Not waited for: the first drills need none of them.
void makeOtherSounds().catch((error: Error) => console.error(`Some instruments are missing: ${error.message}`));
if (hasDisplay()) {
  const window = openWindow(process.argv.slice(2));
  // Ctrl+C reaches the window too. This process only waits for it, so that the terminal comes back when all is done.
  process.on("SIGINT", () => {});
  process.on("SIGTERM", () => window.kill());
  const [exitCode] = (await once(window, "exit")) as [number | null];
  process.exitCode = exitCode ?? 0;
} else {
  await servePage();
  console.log(`This machine has no display. Browsers on this machine find the page at ${webPage}`);
  await Promise.race([once(process, "SIGINT"), once(process, "SIGTERM")]);
}
if (server) await stopServer(server);
process.exit();

function openWindow(args: readonly string[]): ChildProcess {
  const program = existsSync(electronPath) ? "node_modules/electron/cli.js" : undefined;
  if (!program) process.env["LORVAN_BROWSER"] = ensureBrowser();
  return spawn(process.execPath, [...(program ? [program] : []), "dist/main.js", ...args], { stdio: "inherit" });
}
