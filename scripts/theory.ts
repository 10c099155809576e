import { copyFileSync, existsSync, mkdirSync, readdirSync } from "node:fs";
import { join } from "node:path";
import { getOwnLocales, locales } from "./texts";

/** Puts the theory pages where the page looks for them. A page that a language does not have yet comes in English. */
export function makeTheory(outFolder: string, sourceFolder = "assets/theory"): void {
  for (const locale of locales) {
    const folder = join(outFolder, `raw-${locale}`);
    mkdirSync(folder, { recursive: true });
    for (const spoken of ["en", ...getOwnLocales(locale)].map((own) => join(sourceFolder, own)).filter(existsSync)) {
      for (const file of readdirSync(spoken)) {
        copyFileSync(join(spoken, file), join(folder, `theory_${file.replace(".txt", "")}`));
      }
    }
  }
}
