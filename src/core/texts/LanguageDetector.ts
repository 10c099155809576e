import { Language } from "./Language";

/** What people who prefer exactly this get. */
const languagesByTag = new Map([
  ["en-GB", Language.EnglishGB],
  ["es", Language.SpanishSpain],
  ["es-ES", Language.SpanishSpain],
  ["pt-BR", Language.PortugueseBrazil],
]);

/** The others, whatever country follows the language. */
const languagesByPrefix = new Map([
  ["en", Language.English],
  ["fr", Language.French],
  ["it", Language.Italian],
  ["es", Language.Spanish],
  ["de", Language.German],
  ["nl", Language.Dutch],
  ["pl", Language.Polish],
  ["uk", Language.Ukrainian],
  ["ru", Language.Russian],
  ["id", Language.Indonesian],
]);

export const LanguageDetector = {
  /** The language in which the program speaks when it starts for the first time. */
  getPreferredLanguage(): Language {
    for (const tag of globalThis.navigator?.languages ?? []) {
      const language = languagesByTag.get(tag) ?? languagesByPrefix.get(tag.split("-", 1)[0]!);
      if (language !== undefined) return language;
    }
    return Language.English;
  },
};
