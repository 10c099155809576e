import { fork, spawn, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { existsSync } from "node:fs";
import { ensureBrowser } from "./ensureBrowser";
import { setUp } from "./setUp";

/** `npm start`: brings everything up to date, starts the account server on this machine and opens the window. */

const electronProgram = "node_modules/electron/path.txt";

console.log("Lorvan");
await setUp();
const server = await startServer();
const window = openWindow(process.argv.slice(2));

// Ctrl+C reaches the window and the server too; this process only waits for them, so that the terminal is theirs.
process.on("SIGINT", () => {});
process.on("SIGTERM", () => window.kill());
const [exitCode] = (await once(window, "exit")) as [number | null];
server.disconnect();
process.exitCode = exitCode ?? 0;

async function startServer(): Promise<ChildProcess> {
  const child = fork("dist/server/main.js");
  return child;
}

function openWindow(args: readonly string[]): ChildProcess {
  if (existsSync(electronProgram))
    return spawn("node_modules/.bin/electron", ["dist/main.js", ...args], { stdio: "inherit" });
  process.env["LORVAN_BROWSER"] = ensureBrowser();
  return spawn(process.execPath, ["dist/main.js", ...args], { stdio: "inherit" });
}
