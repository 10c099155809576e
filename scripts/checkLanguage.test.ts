/*
 * Tests the language files themselves and the checks that judge them. The first three tests read
 * the files of the program: the lists of locales must agree, `checkLanguage` must find no fault,
 * and regional words must not stray into the other variant. The tables below them call
 * `checkTexts` and `checkTheory` with small texts held in memory, through reading functions that
 * answer for one locale at a time, and compare the faults with those expected.
 */
import { expect, test } from "vitest";
import { locales as serverLocales } from "../server/texts/PageTexts";
import { allApps } from "../src/core/AppId";
import { checkLanguage, checkTexts, checkTheory } from "./checkLanguage";
import { getServedTexts, listWrittenLocales, locales, namespaces, readTextSourcesIn, type Texts } from "./texts";
import { getOwnPages, readTheorySource, type TheorySource } from "./theory";

const readOurs = readTextSourcesIn("assets/texts");

test("every language that somebody has written can be chosen, and the server speaks it too", () => {
  expect(locales.toSorted()).toEqual(listWrittenLocales().toSorted());
  expect(serverLocales.toSorted()).toEqual(locales.toSorted());
});

test.each(locales)("%s has every text and theory page, and they fit the English ones", (locale) => {
  expect(checkLanguage(locale)).toEqual([]);
});

// The patterns find whole families of words: `\w*quaver` also catches semiquavers, and `practis`
// with its endings catches practise and practising. Being global, they make `match` return all the
// finds, so that a failure names each word.
test.each([
  {
    locale: "en",
    foreign: /\b(crotchet|minim|\w*quaver|semibreve|semitone|metre|practis|\w+[gm]nis|licence)(s|e|ing)?\b/gi,
  },
  {
    locale: "en-GB",
    foreign: /\b((whole|half|quarter|eighth|sixteenth)[ -](note|rest|step)|measures|\w+[nm]iz(e|ation))s?\b/gi,
  },
  { locale: "es-ES", foreign: /[“”]|\b(presion[ae]|agreg|computadora|mouse|ustedes|puntaje)\w*/gi },
])("$locale has no words from the other side of the Atlantic", ({ locale, foreign }) => {
  const served = allApps.flatMap((app) => namespaces.map((name) => getServedTexts(readOurs, locale, app, name)));
  const texts = [...served, getOwnPages(readTheorySource, locale)].flatMap(Object.values);
  expect(texts.join(" ").match(foreign)).toBeNull();
});

/**
 * A locale that is not in `written` reads as empty, as fr does in the table of keys.
 */
const checkWritten = (written: Readonly<Record<string, Texts>>, locale: string) =>
  checkTexts((own) => new Map(Object.entries(written[own] ?? {})), locale);

const list = "Notes: {$min_notes} to {$max_notes}\n| tempo: {$tempo}.";

// Each row holds the English text, its translation and a part of the first fault, or undefined
// where there must be none. Later faults are not compared: the fourth row also adds a second {$a}.
test.each([
  ["<b>{$a}</b> of {$b}", "{$b}: <b>{$a}</b>", undefined],
  ["1{st} inversion", "1. Umkehrung", undefined],
  ["Tap", " ", "is empty"],
  ["{$a} of {$b}", "{$a} von {$a}", "lacks the placeholders {$b}"],
  ["<b>tie</b>", "Haltebogen", "lacks the tags <b> </b>"],
  ["<b>tie</b>", "</b>Haltebogen<b>", "closes <b>"],
  ["{B}[b] major", "{B}-Dur", "lacks the note names {B}[b]"],
  ["up↑", "aufwärts", "lacks the signs ↑"],
  ["less than 3", "< 3", "has < outside"],
  ["Step one", "1{er} pas", "raises more"],
  ["A page", "x".repeat(301), "has 301 characters"],
  [list, "Noten: {$min_notes} bis {$max_notes}\n| Tempo: {$tempo}.", undefined],
  [list, "Noten: {$min_notes} bis {$max_notes} | Tempo: {$tempo}.", "English fields"],
  [list, "Noten: {$min_notes}\n| bis {$max_notes}, Tempo: {$tempo}.", "English fields"],
  [list, "Noten: {$min_notes} bis {$max_notes}\n| Tempo: {$tempo}", "full stop"],
  [list, "Noten: bis {$max_notes}, ab {$min_notes}\n| Tempo: {$tempo}.", "lower end"],
])("%j, translated as %j", (english, text, fault) => {
  const [first] = checkWritten({ en: { "all.wizard_1": english }, de: { "all.wizard_1": text } }, "de");
  expect(first).toEqual(fault && expect.stringContaining(fault));
});

// en-GB has no texts here and passes, since en fills in for it. es and fr are their own base, so
// what they lack is reported.
test.each([
  { locale: "en-GB", faults: [] },
  { locale: "es", faults: ["all.wizard_2 is a tutorial page that English does not have", "missing kiv.tap"] },
  { locale: "es-ES", faults: ["all.wizard_1 only repeats es"] },
  { locale: "fr", faults: ["missing all.wizard_1, kiv.tap"] },
])("the keys of $locale", ({ locale, faults }) => {
  const written = {
    en: { "all.wizard_1": "Hello", "kiv.tap": "Tap" },
    es: { "all.wizard_1": "Hola", "all.wizard_2": "Adiós" },
    "es-ES": { "all.wizard_1": "Hola", "kiv.tap": "Toca" },
  };
  expect(checkWritten(written, locale)).toEqual(faults);
});

const button = (data: string) => `<button data="${data}">Chord</button>`;
const page = `<title>Steps</title>\nA half step, two half steps: F[[#]].\n${button("chord|0")}\n${button("chord|1")}`;

// In the row with another order, `$10` means the first group followed by a 0, as there is no tenth
// group: the numbers of the two buttons change places. In the last row, "half ste" changes
// nothing, because words are swapped whole.
test.each<[string, string, Partial<TheorySource>, string | undefined]>([
  ["its own note names", "de", { pages: { one: page.replace("F[[#]]", "Fis") } }, undefined],
  ["no page", "de", {}, "missing one"],
  [
    "other data",
    "de",
    { pages: { one: page.replace("chord|1", "akkord|1") } },
    'lacks the tags <button data="chord|1">',
  ],
  ["another order", "de", { pages: { one: page.replace(/0(.*)1/s, "1$10") } }, "another order"],
  ["a sign in a title", "de", { pages: { one: page.replace("Steps", "F[[#]]") } }, "line 1: a title"],
  ["a copy of its base", "en-GB", { pages: { one: page } }, "only repeats en"],
  ["a word of its own", "en-GB", { words: { "half step": "semitone" } }, undefined],
  ["half a word", "en-GB", { words: { "half ste": "semiton" } }, "changes no page"],
])("theory with %s", (_, locale, source, fault) => {
  const read = (own: string) => ({
    pages: own === "en" ? { one: page } : {},
    words: {},
    ...(own === locale && source),
  });
  expect(checkTheory(read, locale)[0]).toEqual(fault && expect.stringContaining(fault));
});
