import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { closeHost, driveHost, removeFolderWithProfiles } from "../../host/driveHost";
import { median } from "../median";
import { makeOtherSounds, setUp } from "../setUp";
import { findElectron } from "../showWindow";
import type { Measurement } from "./run";

const ROUNDS = 9;

/** From `npm start` on a suite that is built to the first picture in its window, against the window's host alone. */
export async function measure(): Promise<Measurement[]> {
  if (findElectron()) {
    console.log(
      "The second start is not measured: Electron would show the window, and this measurement drives a browser.",
    );
    return [];
  }
  await setUp();
  await makeOtherSounds();
  // The window is never seen, but `npm start` would open none without a display.
  process.env["DISPLAY"] ??= ":0";
  // Empty, so that `npm start` does not take them from the file ".env".
  for (const name of ["LORVAN_SERVER", "DATABASE_URL"]) process.env[name] = "";
  const folder = mkdtempSync(join(tmpdir(), "lorvan-bench-"));
  const startSuite = () => timeStart(folder, "scripts/run.cjs", "start");
  try {
    // The first start makes the database and the profile.
    await startSuite();
    const times: { suite: number[]; host: number[] } = { suite: [], host: [] };
    for (let round = 0; round < ROUNDS; round++) {
      times.suite.push(await startSuite());
      times.host.push(await timeStart(folder, "dist/main.js"));
    }
    const ours = median(times.suite);
    const rival = median(times.host);
    const what = "Second start to the first picture, against the window's host alone";
    return [{ what, ours, rival, unit: "ms", goal: "ratio below 2", met: ours < 2 * rival }];
  } finally {
    await removeFolderWithProfiles(folder);
  }
}

async function timeStart(dataFolder: string, program: string, ...args: string[]): Promise<number> {
  const startMs = Date.now();
  const host = await driveHost(program, dataFolder, "--headless=new", ...args);
  try {
    // The page notes the moment itself: it may be over by the time that this process has found the page.
    const picture = await host.page.waitForFunction(() => {
      const [paint] = performance.getEntriesByName("first-contentful-paint");
      return paint && { shownMs: performance.timeOrigin + paint.startTime };
    });
    return (await picture.jsonValue())!.shownMs - startMs;
  } finally {
    await closeHost(host);
  }
}
