import { spawn } from "node:child_process";
import { once } from "node:events";
import { existsSync } from "node:fs";
import { join } from "node:path";
import { ensureBrowser } from "./ensureBrowser";

/** Electron fails at once when the system lacks a library for it or refuses its sandbox. */
const START_MS = 20_000;

/**
 * Runs the desktop host until its window is closed or `end` is told, and gives its exit code. The window is Electron's
 * when that is there and comes up, else a browser's.
 */
export async function showWindow(
  hostArgs: readonly string[],
  end: AbortSignal,
  electronFolder = "node_modules/electron",
): Promise<number> {
  const run = async (args: readonly string[], variables: NodeJS.ProcessEnv = {}) => {
    const host = spawn(process.execPath, args, { stdio: "inherit", env: { ...process.env, ...variables } });
    end.addEventListener("abort", () => host.kill());
    const [exitCode] = (await once(host, "exit")) as [number | null];
    return end.aborted ? 0 : (exitCode ?? 0);
  };
  // Written once the runtime's program has been fetched, which it does by itself at its first use.
  if (existsSync(join(electronFolder, "path.txt"))) {
    const startMs = Date.now();
    const exitCode = await run([join(electronFolder, "cli.js"), ...hostArgs]);
    if (exitCode === 0 || Date.now() - startMs > START_MS) return exitCode;
    console.error("Electron did not come up, so the window is a browser's. Each of the two keeps its own progress.");
  }
  return run(hostArgs, { LORVAN_BROWSER: ensureBrowser() });
}
