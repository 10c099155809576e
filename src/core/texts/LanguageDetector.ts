import { Language, languages, offeredLanguages } from "./Language";

const findByTag = (tag: string) => offeredLanguages.find((language) => languages[language].browserTags.includes(tag));

export const LanguageDetector = {
  /** The language in which the program speaks when it starts for the first time. */
  getPreferredLanguage(): Language {
    for (const tag of globalThis.navigator?.languages ?? []) {
      const language = findByTag(tag) ?? findByTag(`${tag.split("-", 1)[0]}-*`);
      if (language !== undefined) return language;
    }
    return Language.English;
  },
};
