import { fork, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { getServerAddresses } from "../protocol/serverAddresses";
import { readSettings } from "../server/settings";
import { askHolder } from "../server/storage/claimFolder";
import { findFreePort } from "./findFreePort";
import { findServerFault } from "./findServerFault";

/** The shared server that LORVAN_SERVER names, or else the suite's own. */
export const serverAddresses = getServerAddresses(process.env["LORVAN_SERVER"], process.env["LORVAN_PORT"]);

const FIRST_RESTART_DELAY_MS = 1000;
const LONGEST_RESTART_DELAY_MS = 60_000;
const LONGEST_END_MS = 10_000;

/**
 * Tells the account server and the window in LORVAN_PORT where they meet. True when an open suite has this user's server
 * running there. Another user of this machine may have one too, at the port that ours would have taken.
 */
export async function settlePort(): Promise<boolean> {
  const { port, dataFolder } = readSettings(process.env);
  const runningAt = await askHolder(dataFolder);
  process.env["LORVAN_PORT"] = runningAt || String(await findFreePort(port));
  return Boolean(runningAt);
}

/**
 * Names another port when somebody has taken ours since we looked for it: the suite of another login, for one, that was
 * opened at the same moment. Later on, the window knows where the server is, so that has to stay there.
 */
async function leaveTakenPort(): Promise<void> {
  process.env["LORVAN_PORT"] = String(await findFreePort(readSettings(process.env).port));
}

/** Tells what is wrong with the shared server, if anything. The window need not wait for that. */
export async function checkSharedServer(webPage?: string): Promise<void> {
  console.log(`Accounts are at ${serverAddresses.signInHost}`);
  if (webPage) console.log(`Browsers can sign in there if its LORVAN_WEB_PAGES names ${new URL(webPage).origin}`);
  const fault = await findServerFault(serverAddresses, 10_000);
  if (fault) console.error(`${fault} Whoever is signed in can play without the server.`);
}

interface ServerEnd {
  readonly startMs: number;
  readonly wasInOrder: boolean;
  readonly failure?: string | undefined;
}

/** The account server of a suite. The suite works without it, all progress being local, so its failures are only told. */
export class AccountServer {
  private child?: ChildProcess;
  private restartTimer?: NodeJS.Timeout;
  private restartDelayMs = FIRST_RESTART_DELAY_MS;
  /** Whether the window knows the port by now, which then has to stay. */
  private isPortSettled = false;
  /** Whether the last try failed. */
  private hasFailed = false;
  /** Why the last start failed. The same reason is not told at every try. */
  private lastReason = "";

  /** `webPage` is where browsers find the page: the server lets users sign in there. */
  constructor(
    private readonly webPage: string,
    private readonly program = "dist/server/main.js",
  ) {}

  /**
   * Resolves when the server listens or has failed twice. Its database takes longer to open, and whoever asks waits for it.
   * From now on the server is started again whenever it ends. It may have moved to another LORVAN_PORT by then.
   */
  start(): Promise<void> {
    const child = (this.child = fork(this.program, {
      env: { LORVAN_WEB_PAGES: this.webPage, ...process.env },
      stdio: ["ignore", "pipe", "pipe", "ipc"],
      // In a group of its own, out of reach of Ctrl+C: the window may still have something to send.
      detached: process.platform !== "win32",
    }));
    const startMs = Date.now();
    let isReady = false;
    let reason = "";
    child.stdout!.on("data", (text: Buffer) => console.log(text.toString().trimEnd()));
    child.stderr!.on("data", (text: Buffer) => {
      if (isReady) console.error(text.toString().trimEnd());
      else reason += text.toString();
    });
    // A process that could not be made is reported as closed too.
    child.on("error", ({ message }) => (reason += message));
    return new Promise((resolve) => {
      child.once("message", () => {
        this.isPortSettled = true;
        resolve();
      });
      child.stdout!.once("data", () => {
        isReady = true;
        this.lastReason = "";
      });
      child.once("close", (exitCode) => {
        const wasInOrder = exitCode === 0;
        resolve(this.goOn(child, { startMs, wasInOrder, failure: isReady ? undefined : reason.trim() }));
      });
    });
  }

  /** After the end of a server. `failure` is why it never got ready. */
  private async goOn(child: ChildProcess, { startMs, wasInOrder, failure }: ServerEnd): Promise<void> {
    // A suite that was opened at the same moment may have this user's server. Ours is tried again, should that one end.
    const hasSister = failure !== undefined && Boolean(await askHolder(readSettings(process.env).dataFolder));
    const hasFailed = failure !== undefined && !hasSister;
    const isFirstFailure = hasFailed && !this.hasFailed;
    this.hasFailed = hasFailed;
    if (hasFailed && !this.isPortSettled) await leaveTakenPort();
    // The suite may have ended too.
    if (this.child !== child) return;
    // Whoever was in the way may have gone by now, or had taken only the port.
    if (isFirstFailure) return this.start();
    if (hasFailed) this.tellFailedStart(failure);
    // On Windows it ends in order at Ctrl+C, a moment before the suite does.
    else if (!hasSister && !wasInOrder) console.error("The account server has ended and is started again.");
    this.startLater(Date.now() - startMs);
  }

  async stop(): Promise<void> {
    const { child } = this;
    this.child = undefined;
    clearTimeout(this.restartTimer);
    if (!child) return;
    const hasEnded = once(child, "exit");
    if (child.connected) child.disconnect();
    // Its database outlives this, and a server that stayed would keep the next start from its folder.
    const timer = setTimeout(() => child.kill("SIGKILL"), LONGEST_END_MS);
    if (child.exitCode === null && child.signalCode === null) await hasEnded;
    clearTimeout(timer);
  }

  private tellFailedStart(reason: string): void {
    const told = `The account server did not start, so nobody can sign in for now. ${reason}`.trim();
    if (told !== this.lastReason) console.error(told);
    this.lastReason = told;
  }

  /**
   * Tries again after a while that doubles each time (a retry with backoff). A start that has found the server of
   * another suite begins with this, and so takes over when that suite ends.
   */
  startLater(lifeMs = 0): void {
    this.child = undefined;
    this.isPortSettled = true;
    if (lifeMs > LONGEST_RESTART_DELAY_MS) this.restartDelayMs = FIRST_RESTART_DELAY_MS;
    this.restartTimer = setTimeout(() => void this.start(), this.restartDelayMs);
    this.restartDelayMs = Math.min(2 * this.restartDelayMs, LONGEST_RESTART_DELAY_MS);
  }
}
