/*
 * Feeds lists of browser languages to the detector, which settles on the first tag that leads to
 * an offered language.
 */
import { expect, test, vi } from "vitest";
import { Language } from "./Language";
import { LanguageDetector } from "./LanguageDetector";

// Case counts: "en-gb" misses the whole tag and falls to "en-*". "nb-NO" matches nothing, so
// "fr-FR" decides.
test.each([
  { preferred: ["en-GB", "fr"], language: Language.EnglishGB },
  { preferred: ["en-gb"], language: Language.English },
  { preferred: ["de-AT"], language: Language.German },
  { preferred: ["es"], language: Language.SpanishSpain },
  { preferred: ["es-MX"], language: Language.Spanish },
  { preferred: ["pt-BR"], language: Language.PortugueseBrazil },
  { preferred: ["pt-PT"], language: Language.English },
  { preferred: ["nb-NO", "fr-FR"], language: Language.French },
  { preferred: [], language: Language.English },
])("who prefers $preferred starts with language $language", ({ preferred, language }) => {
  vi.stubGlobal("navigator", { languages: preferred });
  expect(LanguageDetector.getPreferredLanguage()).toBe(language);
});
