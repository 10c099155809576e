import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { getBaseLocale, locales, readJSONFile, type Texts } from "./texts";

/** The pages and words of the theory that a language has written itself. */
export interface TheorySource {
  /** By their names, such as "1_1" or "easy_1". */
  readonly pages: Texts;
  /** Of a regional language: the words that it says differently in the pages of its base, which it then need not copy. */
  readonly words: Texts;
}

export type ReadTheorySource = (locale: string) => TheorySource;

export function readTheorySource(locale: string): TheorySource {
  const folder = join("assets/theory", locale);
  const files = existsSync(folder) ? readdirSync(folder) : [];
  const pages = files
    .filter((file) => file.endsWith(".txt"))
    .map((file) => [file.replace(".txt", ""), readFileSync(join(folder, file), "utf8")] as const);
  const words = files.includes("words.json") ? (readJSONFile(join(folder, "words.json")) as Texts) : {};
  return { pages: Object.fromEntries(pages), words };
}

/** Puts the theory pages where the page looks for them. A page that a language does not have yet comes in English. */
export function makeTheory(outFolder: string): void {
  const english = readTheorySource("en").pages;
  for (const locale of locales) {
    const folder = join(outFolder, `raw-${locale}`);
    mkdirSync(folder, { recursive: true });
    for (const [name, page] of Object.entries({ ...english, ...getOwnPages(readTheorySource, locale) })) {
      writeFileSync(join(folder, `theory_${name}`), page);
    }
  }
}

/** The pages that a language has written, and those that it takes from its base. */
export function getOwnPages(read: ReadTheorySource, locale: string): Texts {
  const { pages, words } = read(locale);
  const taken = Object.entries(read(getBaseLocale(locale)).pages).map(([name, page]) => [name, swapWords(page, words)]);
  return { ...Object.fromEntries(taken), ...pages };
}

/** Cuts through no word, and leaves capitals as they are written. A quotation mark may be swapped like a word. */
export function swapWords(text: string, words: Texts): string {
  const withinWord = "(?<=\\p{L})(?=\\p{L})";
  return Object.entries(words).reduce((swapped, [word, other]) => {
    const pattern = word.replace(/[\\^$.*+?()[\]{}|]/g, "\\$&");
    return swapped.replace(new RegExp(`(?!${withinWord})${pattern}(?!${withinWord})`, "gu"), () => other);
  }, text);
}
