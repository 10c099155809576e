import { fork, spawn, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { existsSync } from "node:fs";
import { request, type IncomingMessage } from "node:http";
import { text } from "node:stream/consumers";
import { APIStatus } from "../server/api/APIStatus";
import { ensureBrowser, hasDisplay } from "./ensureBrowser";
import { servePage, webPage } from "./servePage";
import { makeOtherSounds, setUp } from "./setUp";

/** `npm start` brings everything up to date, starts the account server on this machine and opens the window. */

const accountPort = Number(process.env["LORVAN_PORT"] ?? 17440);
/** Written once the runtime's program has been fetched, which it does by itself at its first use. */
const electronPath = "node_modules/electron/path.txt";

console.log("Lorvan");
await setUp();
const server = (await isServerRunning()) ? undefined : await startServer();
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
if (server) {
  const hasEnded = once(server, "exit");
  if (server.connected) server.disconnect();
  await hasEnded;
}
process.exit();

/** True when an open suite has its server running: this start then only hands its link on. */
async function isServerRunning(): Promise<boolean> {
  const headers = { Host: `api.suite.localhost:${accountPort}` };
  const question = request({ host: "127.0.0.1", port: accountPort, path: "/v3/user/data", headers, timeout: 2000 });
  question.once("timeout", () => question.destroy()).end();
  try {
    const [answer] = (await once(question, "response")) as [IncomingMessage];
    // Refused for want of a key, in words that no other program on this port would find.
    return (await text(answer)) === JSON.stringify({ status: APIStatus.NoApiKey });
  } catch {
    return false;
  }
}

async function startServer(): Promise<ChildProcess> {
  const child = fork("dist/server/main.js", {
    env: { LORVAN_WEB_PAGES: webPage, ...process.env },
    stdio: ["ignore", "pipe", "inherit", "ipc"],
  });
  child.stdout!.pipe(process.stdout);
  const listens = await Promise.race([
    once(child.stdout!, "data").then(() => true),
    once(child, "exit").then(() => false),
  ]);
  // It has said why.
  if (!listens) process.exit(1);
  return child;
}

function openWindow(args: readonly string[]): ChildProcess {
  const program = existsSync(electronPath) ? "node_modules/electron/cli.js" : undefined;
  if (!program) process.env["LORVAN_BROWSER"] = ensureBrowser();
  return spawn(process.execPath, [...(program ? [program] : []), "dist/main.js", ...args], { stdio: "inherit" });
}
