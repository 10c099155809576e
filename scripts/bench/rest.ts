import { mkdtempSync, readdirSync, readFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { createAccount } from "../../e2e/createAccount";
import { startSuite } from "../../e2e/startSuite";
import { clickThrough, openApp } from "../../e2e/steps/navigation";
import { openFirstReadingDrill } from "../../e2e/steps/playReadingDrill";
import { closeHost, driveHost, removeFolderWithProfiles } from "../../host/driveHost";
import { setUp } from "../setUp";
import type { Measurement } from "./run";
import { installEmptyPage } from "./start";

/** The last note has rung out, and the sound device sleeps if it ever does. */
const settleMs = 25_000;
const measuredMs = 20_000;

/** What the browser does in a minute. */
interface Cost {
  readonly cpuSeconds: number;
  readonly wakeUps: number;
}

/** A window that nobody touches, against the same window with an empty page. */
export async function measure(): Promise<Measurement[]> {
  if (process.platform !== "linux") {
    console.log("Rest is not measured: only Linux tells how often a program wakes the processor.");
    return [];
  }
  await setUp();
  const rival = await measureEmptyPage();
  const suite = await startSuite();
  try {
    const { page } = await suite.open();
    // The way to the drill is not timed, and the machine may be busy.
    page.context().setDefaultTimeout(120_000);
    await createAccount(page, "Ada");
    await openFirstReadingDrill(page);
    await clickThrough(page, ["Note circle", "Handwritten", "Skip"]);
    await page.getByText("Note: 1/32").waitFor();
    // Right or wrong: one of the two notes that the drill asks is heard.
    for (const key of ["g", "c", "g", "c"]) await page.keyboard.press(key, { delay: 1500 });
    const drill = await measureRest(page);
    await openApp(page, "Yoskel");
    const home = await measureRest(page);
    return [
      compare("A reading drill that waits", drill.cpuSeconds, rival.cpuSeconds, "s of processor time", 6),
      compare("A reading drill that waits", drill.wakeUps, rival.wakeUps, "wake-ups", 30_000),
      compare("Home after a drill", home.wakeUps, rival.wakeUps, "wake-ups", 3000),
    ];
  } finally {
    await suite.end();
  }
}

function compare(what: string, ours: number, rival: number, unit: string, most: number): Measurement {
  const goal = `at most ${most.toLocaleString("en")} more`;
  return {
    what: `${what}, against an empty page`,
    ours,
    rival,
    unit: `${unit} a minute`,
    goal,
    met: ours <= rival + most,
  };
}

async function measureEmptyPage(): Promise<Cost> {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-bench-"));
  const { program, dataFolder } = installEmptyPage(folder);
  const host = await driveHost(program, dataFolder);
  try {
    return await measureRest(host.page);
  } finally {
    await closeHost(host);
    await removeFolderWithProfiles(folder);
  }
}

async function measureRest(page: Page): Promise<Cost> {
  const session = await page.context().browser()!.newBrowserCDPSession();
  const read = async (): Promise<Cost> => {
    const { processInfo } = await session.send("SystemInfo.getProcessInfo");
    return {
      cpuSeconds: processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0),
      wakeUps: processInfo.reduce((sum, { id }) => sum + countWakeUps(id), 0),
    };
  };
  await sleep(settleMs);
  const before = await read();
  await sleep(measuredMs);
  const after = await read();
  await session.detach();
  const perMinute = (start: number, end: number) => ((end - start) * 60_000) / measuredMs;
  return {
    cpuSeconds: perMinute(before.cpuSeconds, after.cpuSeconds),
    wakeUps: perMinute(before.wakeUps, after.wakeUps),
  };
}

function countWakeUps(processId: number): number {
  const threads = `/proc/${processId}/task`;
  return readdirSync(threads).reduce((sum, thread) => {
    const status = readFileSync(join(threads, thread, "status"), "utf8");
    return sum + Number(/^voluntary_ctxt_switches:\s*(\d+)/m.exec(status)![1]);
  }, 0);
}
