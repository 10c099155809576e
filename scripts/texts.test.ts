import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { AppId } from "../src/core/AppId";
import {
  getMissingTexts,
  getServedTexts,
  getTextsByPlace,
  locales,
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

test.each([
  { locale: "en-GB", missing: [] },
  { locale: "es", missing: ["all.back", "kiv.bars", "kiv.tap"] },
  { locale: "es-ES", missing: ["all.back", "kiv.bars"] },
  { locale: "fr", missing: ["all.bars", "all.back", "kiv.bars", "kiv.tap"] },
])("$locale still needs $missing", ({ locale, missing }) => {
  expect(getMissingTexts(read, locale, "any")).toEqual(missing);
});

const readOurs = readTextSourcesIn("assets/texts");
const sources = readdirSync("assets/texts").flatMap((locale) =>
  readdirSync(`assets/texts/${locale}`).map((file) => ({ locale, namespace: file.replace(".json", "") })),
);

test.each(sources)("assets/texts/$locale/$namespace.json is served and fits the English texts", (source) => {
  const { locale, namespace } = source;
  expect(locales).toContain(locale);
  expect(namespaces).toContain(namespace);
  const english = getTextsByPlace(readOurs("en", namespace));
  const getPlaceholders = (text = "no such text") => [...text.matchAll(/\{\$\w+\}/g)].map(String).sort();
  for (const [place, text] of getTextsByPlace(readOurs(locale, namespace))) {
    expect([...english.keys()]).toContain(place);
    expect([place, ...getPlaceholders(text)]).toEqual([place, ...getPlaceholders(english.get(place))]);
  }
});

test("every text that the screens name is written", () => {
  const named = /"([a-z0-9_]+)",\s*(?:namespace: )?"([a-z0-9_]+)"/g;
  const missing: string[] = [];
  for (const file of readdirSync("src", { recursive: true, encoding: "utf8" })) {
    if (!/^(drills|app|frame|screens)\b.*(?<!\.test)\.tsx?$/.test(file)) continue;
    for (const [, key, namespace] of readFileSync(`src/${file}`, "utf8").matchAll(named)) {
      if (!namespaces.includes(namespace!)) continue;
      const source = readOurs("en", namespace!);
      if (!Object.values(source).some((texts) => texts[key!])) missing.push(`${file}: ${key} in ${namespace}`);
    }
  }
  expect(missing).toEqual([]);
});
