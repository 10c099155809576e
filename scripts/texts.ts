import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { allApps, type AppId } from "../src/core/AppId";
import { languages } from "../src/core/texts/Language";
import { localeNamespaces } from "../src/core/texts/localeNamespaces";

export type Texts = Readonly<Record<string, string>>;

/** One namespace in one language: what all apps share, and what one app has for itself or words differently. */
export type TextSource = Readonly<Partial<Record<"all" | AppId, Texts>>>;

/** Finds the source of a language and namespace; one that nobody has written yet holds nothing. */
export type ReadTextSource = (locale: string, namespace: string) => TextSource;

export const locales: readonly string[] = [...new Set(Object.values(languages).map(({ code }) => code))];

/** Lists the languages in which somebody has written texts, whether users can choose them or not. */
export function listWrittenLocales(): string[] {
  const entries = readdirSync("assets/texts", { withFileTypes: true });
  return entries.filter((entry) => entry.isDirectory()).map(({ name }) => name);
}

/** The namespaces without their app. */
export const namespaces: readonly string[] = [...new Set(localeNamespaces.map((name) => splitName(name).namespace))];

/**
 * A namespace may lie in several files, "custom_drills.json" and "custom_drills.kiv.json". They are read once, however many
 * languages and apps ask for them.
 */
export function readTextSourcesIn(folder: string): ReadTextSource {
  const sources = new Map<string, TextSource>();
  return (locale, namespace) => {
    const name = `${locale}/${namespace}`;
    let source = sources.get(name);
    if (!source) {
      const parts = listTextFiles(folder, locale)
        .filter((file) => file.startsWith(`${namespace}.`))
        .map((file) => readJSONFile(join(folder, locale, file)) as TextSource);
      source = joinTextSources(name, parts);
      sources.set(name, source);
    }
    return source;
  };
}

export function listTextFiles(folder: string, locale: string): string[] {
  const localeFolder = join(folder, locale);
  return existsSync(localeFolder) ? readdirSync(localeFolder).filter((file) => file.endsWith(".json")) : [];
}

export function readJSONFile(path: string): unknown {
  try {
    return JSON.parse(readFileSync(path, "utf8"));
  } catch (cause) {
    throw new Error(`${path} cannot be read: ${(cause as Error).message}`, { cause });
  }
}

/** Throws for a key that is written twice for one app: which of the two showed would depend on the names of the files. */
export function joinTextSources(name: string, parts: readonly TextSource[]): TextSource {
  const joined: Partial<Record<keyof TextSource, Record<string, string>>> = {};
  for (const owner of ["all", ...allApps] as const) {
    for (const [key, text] of parts.flatMap((part) => Object.entries(part[owner] ?? {}))) {
      const texts = (joined[owner] ??= {});
      if (Object.hasOwn(texts, key)) throw new Error(`The text ${owner}.${key} is written twice in ${name}.`);
      texts[key] = text;
    }
  }
  return joined;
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
  const sources = ["en", getBaseLocale(locale), locale].map((own) => read(own, namespace));
  // Shared and own texts are filled apart: a translated shared text must not hide what the app words differently.
  const shared = sources.map((source) => source.all);
  const own = sources.map((source) => source[app]);
  return Object.assign({}, ...shared, ...own) as Texts;
}

/** The texts of a source under names like "kiv.drill_tap". */
export function getTextsByPlace(source: TextSource): ReadonlyMap<string, string> {
  return new Map(
    Object.entries(source).flatMap(([part, texts]) =>
      Object.entries(texts).map(([key, text]) => [`${part}.${key}`, text] as const),
    ),
  );
}

/** A regional language holds only what it words differently: en-GB speaks en for the rest. Others are their own base. */
export function getBaseLocale(locale: string): string {
  const language = locale.replace(/-.*/, "");
  return locales.includes(language) ? language : locale;
}

function splitName(name: string): { app: AppId; namespace: string } {
  const [app, namespace] = name.split("-strings_") as [AppId, string];
  return { app, namespace };
}
