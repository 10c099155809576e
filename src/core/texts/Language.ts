import { AppId } from "../AppId";
import { NoteNaming } from "../choices/NoteNaming";

/** The languages of the interface, in the order in which users choose from them. Settings store the numbers. */
export enum Language {
  English = 0,
  EnglishGB = 8,
  French = 1,
  German = 3,
  Dutch = 14,
  Italian = 13,
  SpanishSpain = 11,
  Spanish = 2,
  PortugueseBrazil = 6,
  Indonesian = 12,
  Norwegian = 5,
  Polish = 7,
  Russian = 10,
  Ukrainian = 9,
  /** Has no texts of its own and is offered nowhere; old settings may hold it. */
  Latin = 4,
}

interface LanguageEntry {
  /** The folder of its texts, and the code by which numbers and dates are written. */
  readonly code: string;
  /** In the language itself, so that it is found from any other. */
  readonly name: string;
  /** The names of those who translated its texts or reviewed them as native speakers. The settings show them. */
  readonly translators?: string;
  /** Browser languages that lead to this one. "de-*" is German in any country or none; a whole tag wins over it. */
  readonly browserTags: readonly string[];
  /** How its readers are likely to call the notes. */
  readonly noteNames: NoteNaming;
  /** The same for single notes, where people who say "fis" want to see it. In chords they are used to signs. */
  readonly noteNamesInFull?: NoteNaming;
}

export const languages: Readonly<Record<Language, LanguageEntry>> = {
  [Language.English]: {
    code: "en",
    name: "English",
    browserTags: ["en-*"],
    noteNames: NoteNaming.English,
  },
  [Language.EnglishGB]: {
    code: "en-GB",
    name: "English (crotchets, quavers, …)",
    browserTags: ["en-GB"],
    noteNames: NoteNaming.English,
  },
  [Language.French]: {
    code: "fr",
    name: "Français",
    browserTags: ["fr-*"],
    noteNames: NoteNaming.French,
  },
  [Language.German]: {
    code: "de",
    name: "Deutsch",
    browserTags: ["de-*"],
    noteNames: NoteNaming.German,
    noteNamesInFull: NoteNaming.GermanFull,
  },
  [Language.Dutch]: {
    code: "nl",
    name: "Nederlands",
    browserTags: ["nl-*"],
    noteNames: NoteNaming.English,
    noteNamesInFull: NoteNaming.DutchFull,
  },
  [Language.Italian]: {
    code: "it",
    name: "Italiano",
    browserTags: ["it-*"],
    noteNames: NoteNaming.Latin,
  },
  [Language.SpanishSpain]: {
    code: "es-ES",
    name: "Español (España)",
    browserTags: ["es-ES", "es"],
    noteNames: NoteNaming.Latin,
  },
  [Language.Spanish]: {
    code: "es",
    name: "Español (América Latina)",
    browserTags: ["es-*"],
    noteNames: NoteNaming.Latin,
  },
  [Language.PortugueseBrazil]: {
    code: "pt-BR",
    name: "Português (Brasil)",
    browserTags: ["pt-BR"],
    noteNames: NoteNaming.Portuguese,
  },
  [Language.Indonesian]: {
    code: "id",
    name: "Indonesia",
    browserTags: ["id-*"],
    noteNames: NoteNaming.English,
  },
  [Language.Norwegian]: {
    code: "nb",
    name: "Norsk bokmål",
    browserTags: [],
    noteNames: NoteNaming.German,
    noteNamesInFull: NoteNaming.GermanFull,
  },
  [Language.Polish]: {
    code: "pl",
    name: "Polski",
    browserTags: ["pl-*"],
    noteNames: NoteNaming.German,
    noteNamesInFull: NoteNaming.GermanFull,
  },
  [Language.Russian]: {
    code: "ru",
    name: "Русский",
    browserTags: ["ru-*"],
    noteNames: NoteNaming.Russian,
  },
  [Language.Ukrainian]: {
    code: "uk",
    name: "Українська",
    browserTags: ["uk-*"],
    noteNames: NoteNaming.Ukrainian,
  },
  [Language.Latin]: {
    code: "en",
    name: "Latina",
    browserTags: [],
    noteNames: NoteNaming.English,
  },
};

/** The languages that users can choose. */
export const offeredLanguages = Object.values(Language).filter(
  (language) => typeof language === "number" && language !== Language.Latin,
);

/** How somebody who reads the interface in a language is likely to call the notes. */
export function getDefaultNoteNamesFromLanguage(app: AppId, language: Language): NoteNaming {
  const { noteNames, noteNamesInFull = noteNames } = languages[language];
  return app === AppId.YOSK ? noteNamesInFull : noteNames;
}

/** Like the notes of the ear-training app: whoever writes the note H must not be asked for its chord as "B". */
export function getDefaultChordNamesFromLanguage(language: Language): NoteNaming {
  const noteNames = getDefaultNoteNamesFromLanguage(AppId.ZAV, language);
  // These languages sing the notes by syllables, and write their chords with letters all the same.
  const isForNotesOnly = [NoteNaming.Portuguese, NoteNaming.Ukrainian, NoteNaming.Russian].includes(noteNames);
  return isForNotesOnly ? NoteNaming.English : noteNames;
}
