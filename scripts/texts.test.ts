import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { allApps, AppId } from "../src/core/AppId";
import { localeNamespaces } from "../src/core/texts/localeNamespaces";
import {
  getServedTexts,
  joinTextSources,
  namespaces,
  readTextSourcesIn,
  type ReadTextSource,
  type TextSource,
} from "./texts";

const written: Record<string, TextSource> = {
  en: {
    all: { bars: "Four measures", back: "Go back" },
    kiv: { bars: "Four measures, played", tap: "Tap" },
  },
  "en-GB": { all: { bars: "Four bars" } },
  es: { all: { bars: "Cuatro compases" } },
  "es-ES": { kiv: { tap: "Toca" } },
};
const read: ReadTextSource = (locale) => written[locale] ?? {};

test.each([
  { locale: "en", app: AppId.ZAV, texts: { bars: "Four measures", back: "Go back" } },
  { locale: "en", app: AppId.KIV, texts: { bars: "Four measures, played", back: "Go back", tap: "Tap" } },
  { locale: "en-GB", app: AppId.ZAV, texts: { bars: "Four bars", back: "Go back" } },
  { locale: "es", app: AppId.KIV, texts: { bars: "Four measures, played", back: "Go back", tap: "Tap" } },
  { locale: "es-ES", app: AppId.KIV, texts: { bars: "Four measures, played", back: "Go back", tap: "Toca" } },
  { locale: "es-ES", app: AppId.YOSK, texts: { bars: "Cuatro compases", back: "Go back" } },
  { locale: "pt-BR", app: AppId.YOSK, texts: { bars: "Four measures", back: "Go back" } },
])("$app speaks $locale where it can and English where it cannot", ({ locale, app, texts }) => {
  expect(getServedTexts(read, locale, app, "any")).toEqual(texts);
});

test("the files of a namespace are joined, unless two of them word the same text", () => {
  const shared = { all: { tap: "Tap" } };
  const own = { all: { back: "Go back" }, kiv: { tap: "Tap it" } };
  expect(joinTextSources("en/drill", [shared, own])).toEqual({ all: { tap: "Tap", back: "Go back" }, kiv: own.kiv });
  expect(() => joinTextSources("en/drill", [own, { kiv: { tap: "Hit" } }])).toThrow("kiv.tap is written twice");
});

const readOurs = readTextSourcesIn("assets/texts");

const appsByFolder: Readonly<Record<string, AppId>> = {
  zav: AppId.ZAV,
  kiv: AppId.KIV,
  kiv_catalogue: AppId.KIV,
  practice: AppId.KIV,
  yosk: AppId.YOSK,
};

/** The apps that may be asked for a text, as far as the code tells. `rest` is what follows the namespace. */
function findAskedApps(file: string, code: string, rest: string): readonly AppId[] {
  const named = /^,(?:\s*\{[^}]*\},)?\s*AppId\.(ZAV|KIV|YOSK)/.exec(rest);
  if (named) return [AppId[named[1] as keyof typeof AppId]];
  const namesNoApp = /^(?:,\s*\{[^}]*\})?,?\s*\)/.test(rest);
  const hasTextsOfNoApp = /useTexts\(\)|texts\/getString"/.test(code);
  if (namesNoApp && hasTextsOfNoApp) return [AppId.ZAV];
  const folder = file.split(/[\\/]/).findLast((name) => name in appsByFolder);
  return folder ? [appsByFolder[folder]!] : allApps;
}

test("every text that the page names is written for the app that is asked for it", () => {
  const named = /"([a-z0-9_]+)",\s*(?:namespace: )?"([a-z0-9_]+)"/g;
  const missing: string[] = [];
  for (const file of readdirSync("src", { recursive: true, encoding: "utf8" })) {
    if (!/(?<!\.test|localeNamespaces)\.tsx?$/.test(file)) continue;
    const code = readFileSync(`src/${file}`, "utf8");
    for (const { 0: match, 1: key, 2: namespace, index } of code.matchAll(named)) {
      if (!namespaces.includes(namespace!)) continue;
      const apps = findAskedApps(file, code, code.slice(index + match.length));
      const isServed = (app: AppId) =>
        localeNamespaces.includes(`${app}-strings_${namespace}`) &&
        getServedTexts(readOurs, "en", app, namespace!)[key!];
      if (!apps.some(isServed)) missing.push(`${file}: ${key} in ${namespace} of ${apps.join(" or ")}`);
    }
  }
  expect(missing).toEqual([]);
});

test("the code fills every placeholder of a text whose key and values it names", () => {
  const filled = /formatString\(\s*([^(),]+),\s*"(\w+)",\s*\{([^{}]*)\}/g;
  const unfilled: string[] = [];
  for (const file of readdirSync("src", { recursive: true, encoding: "utf8" })) {
    if (!/(?<!\.test)\.tsx?$/.test(file)) continue;
    for (const [, keys, namespace, values] of readFileSync(`src/${file}`, "utf8").matchAll(filled)) {
      if (values!.includes("...")) continue;
      const names = Array.from(values!.matchAll(/(?:^|,)\s*(\w+)/g), ([, name]) => name);
      for (const [, key] of keys!.matchAll(/"(\w+)"/g)) {
        const texts = allApps.map((app) => getServedTexts(readOurs, "en", app, namespace!)[key!] ?? "");
        const placeholders = texts.flatMap((text) => Array.from(text.matchAll(/\{\$(\w+)\}/g), ([, name]) => name));
        const missing = [...new Set(placeholders)].filter((name) => !names.includes(name));
        if (missing.length > 0) unfilled.push(`${file}: ${key} lacks ${missing.join()}`);
      }
    }
  }
  expect(unfilled).toEqual([]);
});

test("every text that a row of the settings names in its table is written", () => {
  const written = allApps.flatMap((app) => Object.keys(getServedTexts(readOurs, "en", app, "settings")));
  const named = readdirSync("src/screens/settings", { recursive: true, encoding: "utf8" })
    .filter((file) => /\.tsx?$/.test(file))
    .flatMap((file) => readFileSync(`src/screens/settings/${file}`, "utf8").match(/(?<=")pref_\w+(?=")/g) ?? []);
  expect(named.filter((key) => !written.includes(key))).toEqual([]);
});
