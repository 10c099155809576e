import { fork, spawn, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { existsSync } from "node:fs";
import { request } from "node:http";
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
if (hasDisplay()) {
  const window = openWindow(process.argv.slice(2));
  // Ctrl+C reaches the window too. This process only waits for it, so that the terminal comes back when all is done.
  process.on("SIGINT", () => {});
  process.on("SIGTERM", () => window.kill());
  void makeOtherSounds().catch((error: Error) => console.error(`Some instruments are missing: ${error.message}`));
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
function isServerRunning(): Promise<boolean> {
  return new Promise((resolve) => {
    const headers = { Host: `suite.localhost:${accountPort}` };
    // What the page itself would ask for: "native" says that the suite's window wants the answer.
    const path = `/?callback=${btoa("native")}`;
    const question = request({ host: "127.0.0.1", port: accountPort, path, headers, timeout: 2000 }, (answer) => {
      answer.resume();
      resolve(answer.statusCode === 200);
    });
    question.once("timeout", () => question.destroy());
    question.once("error", () => resolve(false)).end();
  });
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
