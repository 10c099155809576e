import { build } from "esbuild";
import { chromium } from "playwright-core";
import { ensureBrowser } from "../ensureBrowser";
import type { Measurement } from "./run";
import type { SoundTimes } from "./sound.page";

/** Mixing 16 voices, against the browser's own audio graph doing the same work on the same machine. */
export async function measure(): Promise<Measurement[]> {
  const script = await buildPage();
  const browser = await chromium.launch({ executablePath: ensureBrowser() });
  try {
    const page = await browser.newPage();
    // An address that is answered here: pages without one have no database.
    await page.route("**/*", (route) => route.fulfill({ contentType: "text/html", body: "" }));
    await page.goto("http://sound.localhost/");
    await page.addScriptTag({ content: script });
    const { ours, rival } = await page.evaluate<SoundTimes>("soundPage.timeMixers()");
    const what = "16 voices mixed, against the browser's audio graph";
    return [{ what, ours, rival, unit: "s of sound a second", goal: "ratio of at least 1", met: ours >= rival }];
  } finally {
    await browser.close();
  }
}

async function buildPage(): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: ["scripts/bench/sound.page.ts"],
    bundle: true,
    write: false,
    format: "iife",
    globalName: "soundPage",
    define: { "import.meta.env": "{}" },
  });
  return outputFiles[0]!.text;
}
