/*
 * Pins how a language leads to the naming of its notes, which depends on the app, and of its
 * chords, which does not.
 */
import { expect, test } from "vitest";
import { AppId } from "../AppId";
import { NoteNaming } from "../choices/NoteNaming";
import { getDefaultChordNamesFromLanguage, getDefaultNoteNamesFromLanguage, Language } from "./Language";

test("Dutch readers find their own note names where notes are read", () => {
  expect(getDefaultNoteNamesFromLanguage(AppId.YOSK, Language.Dutch)).toBe(NoteNaming.DutchFull);
  expect(getDefaultNoteNamesFromLanguage(AppId.ZAV, Language.Dutch)).toBe(NoteNaming.English);
});

// Brazilian readers have NoteNaming.Portuguese for notes yet get English for chords; German and
// French come through unchanged.
test.each([
  { language: Language.German, naming: NoteNaming.German },
  { language: Language.French, naming: NoteNaming.French },
  { language: Language.PortugueseBrazil, naming: NoteNaming.English },
])("in language $language chords are named as in naming $naming", ({ language, naming }) => {
  expect(getDefaultChordNamesFromLanguage(language)).toBe(naming);
});
