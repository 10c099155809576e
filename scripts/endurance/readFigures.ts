import { spawnSync } from "node:child_process";
import { setTimeout as sleep } from "node:timers/promises";
import type { CDPSession, Page } from "playwright-core";
import type { Figures } from "./findGrowth";

const megabyte = 1024 * 1024;
const handBackMs = 1500;

/** Reads how much the page still holds after a garbage collection. `watchPage` has to run in it. */
export async function readFigures(page: Page): Promise<Figures> {
  const session = await page.context().newCDPSession(page);
  // The second collection takes what the first one has only cut loose.
  await session.send("HeapProfiler.collectGarbage");
  await session.send("HeapProfiler.collectGarbage");
  const heap = await session.send("Runtime.getHeapUsage");
  const dom = await session.send("Memory.getDOMCounters");
  const figures: Figures = {
    "heap MB": heap.usedSize / megabyte,
    "arrays MB": heap.backingStorageSize / megabyte,
    "DOM nodes": dom.nodes,
    listeners: dom.jsEventListeners,
    ...(await page.evaluate(() => ({
      timeouts: pageWatch.timeouts.size,
      intervals: pageWatch.intervals.size,
      frames: pageWatch.frames.size,
    }))),
    "audio nodes": await countObjects(session, "AudioNode"),
    "audio buffers": await countObjects(session, "AudioBuffer"),
    "audio contexts": await countObjects(session, "BaseAudioContext"),
    "resident MB": await readResidentMegabytes(page),
  };
  await session.detach();
  return figures;
}

async function countObjects(session: CDPSession, className: string): Promise<number> {
  const objectGroup = "counted";
  const { result: prototype } = await session.send("Runtime.evaluate", { expression: `${className}.prototype` });
  const { objects } = await session.send("Runtime.queryObjects", {
    prototypeObjectId: prototype.objectId!,
    objectGroup,
  });
  const { result } = await session.send("Runtime.callFunctionOn", {
    objectId: objects.objectId!,
    // The prototypes of subclasses are found too.
    functionDeclaration: `function () { return this.filter((found) => !Object.hasOwn(found, "constructor")).length; }`,
  });
  // Or the list would keep them alive.
  await session.send("Runtime.releaseObjectGroup", { objectGroup });
  return result.value as number;
}

/** The memory of the largest renderer: the browser keeps a spare one. NaN where there is no `ps`, as on Windows. */
async function readResidentMegabytes(page: Page): Promise<number> {
  const session = await page.context().browser()!.newBrowserCDPSession();
  // Until it is told that memory is short, the browser keeps hundreds of megabytes of pictures that it has decoded.
  await session.send("Memory.simulatePressureNotification", { level: "critical" });
  await sleep(handBackMs);
  const { processInfo } = await session.send("SystemInfo.getProcessInfo");
  await session.detach();
  const renderers = processInfo.filter(({ type }) => type === "renderer").map(({ id }) => id);
  const { status, stdout } = spawnSync("ps", ["-o", "rss=", "-p", renderers.join()], { encoding: "utf8" });
  return status === 0 ? Math.max(...stdout.split("\n").map(Number)) / 1024 : NaN;
}
