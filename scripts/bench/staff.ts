import { build } from "esbuild";
import { chromium } from "playwright-core";
import { ensureBrowser } from "../ensureBrowser";
import type { Measurement } from "./run";
import type { StaffTimes } from "./staff.page";

/** Drawing a rhythm staff, against VexFlow drawing the same notes in the same browser. */
export async function measure(): Promise<Measurement[]> {
  const { outputFiles } = await build({
    entryPoints: ["scripts/bench/staff.page.ts"],
    bundle: true,
    write: false,
    format: "iife",
    globalName: "staffPage",
    define: { "import.meta.env": "{}" },
  });
  const browser = await chromium.launch({ executablePath: ensureBrowser() });
  try {
    const page = await browser.newPage();
    await page.addScriptTag({ content: outputFiles[0]!.text });
    const times = await page.evaluate<Record<"redraw" | "fromNothing", StaffTimes>>("staffPage.timeStaves()");
    const compare = (what: string, { ours, rival }: StaffTimes, factor: number): Measurement => ({
      what: `${what}, against VexFlow`,
      ours,
      rival,
      unit: "ms",
      goal: `${factor} times as fast`,
      met: ours * factor <= rival,
    });
    return [
      compare("Four bars of 36 notes drawn again after a change in one bar", times.redraw, 10),
      compare("The same bars laid out and drawn from nothing", times.fromNothing, 4),
    ];
  } finally {
    await browser.close();
  }
}
