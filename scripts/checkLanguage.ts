/*
 * Lists what a language lacks or has wrong beside the English one, as lines of text; an empty list
 * means no faults. `checkLanguage` goes through the namespaces, the server's texts and the theory
 * pages and puts the name of the part before each fault. `checkTexts` and `checkTheory` get their
 * texts through a reading function passed in, let a base language fill in what a regional one
 * leaves out, and leave the wording to `compareText` and `compareTheoryPage`.
 */
import { compareText, compareTheoryPage } from "./compareWithEnglish";
import {
  getBaseLocale,
  getTextsByPlace,
  listTextFiles,
  namespaces,
  readJSONFile,
  readTextSourcesIn,
  type Texts,
} from "./texts";
import { getOwnPages, readTheorySource, swapWords, type ReadTheorySource } from "./theory";

/** The texts of one file or namespace in a language, each under its place: "kiv.drill_tap". */
type ReadTexts = (locale: string) => ReadonlyMap<string, string>;

const readSource = readTextSourcesIn("assets/texts");

/** Everything that a language lacks or has wrong, one line for each. Throws for a file that is not JSON. */
export function checkLanguage(locale: string): string[] {
  const within = (name: string, faults: readonly string[]) => faults.map((fault) => `${name}: ${fault}`);
  const readServerTexts: ReadTexts = (own) =>
    new Map(Object.entries(readJSONFile(`server/texts/${own}.json`) as Texts));
  // The name up to the first dot is the namespace: web.errors.json belongs to web.
  const unserved = listTextFiles("assets/texts", locale).filter((file) => !namespaces.includes(file.split(".")[0]!));
  return [
    ...unserved.map((file) => `${file}: belongs to no namespace`),
    ...namespaces.flatMap((namespace) => {
      const read: ReadTexts = (own) => getTextsByPlace(readSource(own, namespace));
      return within(namespace, checkTexts(read, locale));
    }),
    ...within("server", checkTexts(readServerTexts, locale)),
    ...within("theory", checkTheory(readTheorySource, locale)),
  ];
}

export function checkTexts(read: ReadTexts, locale: string): string[] {
  const english = read("en");
  const own = read(locale);
  // A language that is its own base, such as es, gets an empty map, so nothing is filled in or
  // counted as repeated.
  const base = getBaseLocale(locale) === locale ? new Map<string, string>() : read(getBaseLocale(locale));
  const faults = [...own].flatMap(([place, text]) => {
    const englishText = english.get(place);
    const key = place.split(".").at(-1)!;
    if (englishText === undefined) {
      return `${place} is ${key.startsWith("wizard_") ? "a tutorial page" : "a key"} that English does not have`;
    }
    if (text === base.get(place)) return `${place} only repeats ${getBaseLocale(locale)}`;
    return compareText(key, text, englishText).map((fault) => `${place} ${fault}`);
  });
  const missing = [...english.keys()].filter((place) => !own.has(place) && !base.has(place));
  if (missing.length > 0) faults.push(`missing ${missing.join(", ")}`);
  // Own texts come last and replace those of the base, so the names are compared as one complete
  // set.
  return [...faults, ...checkShortIntervalNames(new Map([...base, ...own]))];
}

/** The small wheel shows the qualities without a number. */
function checkShortIntervalNames(texts: ReadonlyMap<string, string>): string[] {
  // M{$interval_number} and M {$interval_number} both become M here, and so count as the same
  // name.
  const qualities = [...texts]
    .filter(([place]) => place.startsWith("zav.interval_short_"))
    .map(([, text]) => text.replace("{$interval_number}", "").trim());
  return new Set(qualities).size < qualities.length ? ["two of zav.interval_short_… read the same"] : [];
}

export function checkTheory(read: ReadTheorySource, locale: string): string[] {
  const english = read("en").pages;
  const { pages, words } = read(locale);
  const base = getBaseLocale(locale) === locale ? {} : read(getBaseLocale(locale)).pages;
  const served = getOwnPages(read, locale);
  const faults = Object.entries(served).flatMap(([name, page]) => {
    const [englishPage, basePage] = [english[name], base[name]];
    if (englishPage === undefined) return `${name} is a page that English does not have`;
    // Compares the written page, not the served one: a page that exists through `words` alone has
    // no entry in `pages` and is not a repetition. A written page that equals the base with its
    // words swapped is one.
    if (basePage && pages[name] === swapWords(basePage, words)) return `${name} only repeats ${getBaseLocale(locale)}`;
    return compareTheoryPage(page, englishPage).map((fault) => `${name} ${fault}`);
  });
  const missing = Object.keys(english).filter((name) => !(name in served));
  if (missing.length > 0) faults.push(`missing ${missing.join(", ")}`);
  for (const [word, other] of Object.entries(words)) {
    // Each word is tried alone on the pages of the base. Without a base there are no pages,
    // `every` is true, and each word is reported.
    const isIdle = Object.values(base).every((page) => swapWords(page, { [word]: other }) === page);
    if (isIdle) faults.push(`"${word}" in words.json changes no page`);
  }
  return faults;
}
