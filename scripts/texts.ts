import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { AppId } from "../src/core/AppId";
import { languageLocaleCodes } from "../src/core/texts/Language";
import { localeNamespaces } from "../src/core/texts/localeNamespaces";

export type Texts = Readonly<Record<string, string>>;

/** One source file: what all apps share, and what one app has for itself or words differently. */
export type TextSource = Readonly<Partial<Record<"all" | AppId, Texts>>>;

/** Finds the source of a language and namespace; one that nobody has written yet holds nothing. */
export type ReadTextSource = (locale: string, namespace: string) => TextSource;

export const locales: readonly string[] = [...new Set(Object.values(languageLocaleCodes))];

/** The namespaces without their app: each is one source file. */
export const namespaces: readonly string[] = [...new Set(localeNamespaces.map((name) => splitName(name).namespace))];

/** A file is read once, however many languages and apps ask for it. */
export function readTextSourcesIn(folder: string): ReadTextSource {
  const sources = new Map<string, TextSource>();
  return (locale, namespace) => {
    const path = join(folder, locale, `${namespace}.json`);
    let source = sources.get(path);
    if (!source) {
      source = existsSync(path) ? (JSON.parse(readFileSync(path, "utf8")) as TextSource) : {};
      sources.set(path, source);
    }
    return source;
  };
}

/** Writes the files that the page loads: one for each language and namespace of an app. */
export function makeTexts(outFolder: string, read: ReadTextSource = readTextSourcesIn("assets/texts")): void {
  for (const locale of locales) {
    mkdirSync(join(outFolder, locale), { recursive: true });
    for (const name of localeNamespaces) {
      const { app, namespace } = splitName(name);
      const texts = getServedTexts(read, locale, app, namespace);
      writeFileSync(join(outFolder, locale, `${name}.json`), JSON.stringify(texts));
    }
  }
}

export function getServedTexts(read: ReadTextSource, locale: string, app: AppId, namespace: string): Texts {
  // English first, so that it stays wherever the language is silent.
  const sources = ["en", ...getOwnLocales(locale)].map((own) => read(own, namespace));
  // Shared and own texts are filled apart: a translated shared text must not hide what the app words differently.
  const shared = sources.map((source) => source.all);
  const own = sources.map((source) => source[app]);
  return Object.assign({}, ...shared, ...own) as Texts;
}

/** The English texts that a language has no words for yet, each as its place in the source file. */
export function getMissingTexts(read: ReadTextSource, locale: string, namespace: string): string[] {
  const english = getTextsByPlace(read("en", namespace));
  const own = getOwnLocales(locale).map((spoken) => getTextsByPlace(read(spoken, namespace)));
  return [...english.keys()].filter((place) => !own.some((texts) => texts.has(place)));
}

/** The texts of a source under names like "kiv.drill_tap". */
export function getTextsByPlace(source: TextSource): ReadonlyMap<string, string> {
  return new Map(
    Object.entries(source).flatMap(([part, texts]) =>
      Object.entries(texts).map(([key, text]) => [`${part}.${key}`, text] as const),
    ),
  );
}

/** A regional language holds only what it words differently: en-GB speaks en for the rest. */
export function getOwnLocales(locale: string): string[] {
  return [locale.replace(/-.*/, ""), locale];
}

function splitName(name: string): { app: AppId; namespace: string } {
  const [app, namespace] = name.split("-strings_") as [AppId, string];
  return { app, namespace };
}
