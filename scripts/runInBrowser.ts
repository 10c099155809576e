import { build } from "esbuild";
import { chromium } from "playwright-core";
import { ensureBrowser } from "./ensureBrowser";

const scriptName = "script";

/** Runs a script of ours on an empty page, and gives what one of its functions answers there. */
export async function runInBrowser<Answer>(file: string, functionName: string): Promise<Answer> {
  const { outputFiles } = await build({
    entryPoints: [file],
    bundle: true,
    write: false,
    format: "iife",
    globalName: scriptName,
    define: { "import.meta.env": "{}" },
  });
  const browser = await chromium.launch({ executablePath: ensureBrowser() });
  try {
    const page = await browser.newPage();
    // An address that is answered here: pages without one have no database.
    await page.route("**/*", (route) => route.fulfill({ contentType: "text/html", body: "" }));
    await page.goto("http://page.localhost/");
    await page.addScriptTag({ content: outputFiles[0]!.text });
    return await page.evaluate<Answer>(`${scriptName}.${functionName}()`);
  } finally {
    await browser.close();
  }
}
