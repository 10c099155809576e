/** The languages of the interface. Settings store the numbers. */
export enum Language {
  English = 0,
  French = 1,
  Spanish = 2,
  German = 3,
  /** Has no texts of its own and is offered nowhere; old settings may hold it. */
  Latin = 4,
  Norwegian = 5,
  PortugueseBrazil = 6,
  Polish = 7,
  EnglishGB = 8,
  Ukrainian = 9,
  Russian = 10,
  SpanishSpain = 11,
  Indonesian = 12,
  Italian = 13,
  Dutch = 14,
}

/** The folder of a language's texts, and the code by which numbers and dates are written. */
export const languageLocaleCodes: Readonly<Record<Language, string>> = {
  [Language.English]: "en",
  [Language.French]: "fr",
  [Language.Spanish]: "es",
  [Language.German]: "de",
  [Language.Latin]: "en",
  [Language.Norwegian]: "nb",
  [Language.PortugueseBrazil]: "pt-BR",
  [Language.Polish]: "pl",
  [Language.EnglishGB]: "en-GB",
  [Language.Ukrainian]: "uk",
  [Language.Russian]: "ru",
  [Language.SpanishSpain]: "es-ES",
  [Language.Indonesian]: "id",
  [Language.Italian]: "it",
  [Language.Dutch]: "nl",
};
