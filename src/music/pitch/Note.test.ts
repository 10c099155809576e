/*
 * Checks notes mostly through strings: readNote and readNotes turn text such as "C#4" into notes,
 * and the results are compared as names. The first tests cover the naming systems and the lengths
 * of their names. The later ones cover ids, the limits of letters, alterations and octaves,
 * enharmonic comparison and respelling. The last test sets the language of the shared i18next
 * instance, so a test added after it would run in Norwegian.
 */
import i18next from "i18next";
import { expect, test } from "vitest";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { Alteration } from "./Alteration";
import { Note } from "./Note";
import { NoteNameLengths } from "./NoteNameLengths";
import { readNote, readNotes } from "./notesForTests";

/**
 * Seven letters, each natural, sharp and flat, make 21 notes, and four double alterations follow.
 * The rows below must list their names in this order.
 */
const chromatic = "C C# Db D D# Eb E Fb E# F F# Gb G G# Ab A A# Bb B Cb B# F## Bbb Ebb Abb";

// The two German systems part at B flat: German writes "Bb" and GermanFull "B", while B natural is
// "H" in both. A double flat starts from H again, as in "Hbb" and "Heses".
test.each([
  { naming: NoteNaming.English, names: "C C# Db D D# Eb E Fb E# F F# Gb G G# Ab A A# Bb B Cb B# F## Bbb Ebb Abb" },
  { naming: NoteNaming.German, names: "C C# Db D D# Eb E Fb E# F F# Gb G G# Ab A A# Bb H Cb H# F## Hbb Ebb Abb" },
  {
    naming: NoteNaming.GermanFull,
    names: "C Cis Des D Dis Es E Fes Eis F Fis Ges G Gis As A Ais B H Ces His Fisis Heses Eses Asas",
  },
  {
    naming: NoteNaming.DutchFull,
    names: "C Cis Des D Dis Es E Fes Eis F Fis Ges G Gis As A Ais Bes B Ces Bis Fisis Beses Eses Asas",
  },
  {
    naming: NoteNaming.French,
    names: "Do Do# Réb Ré Ré# Mib Mi Fab Mi# Fa Fa# Solb Sol Sol# Lab La La# Sib Si Dob Si# Fa## Sibb Mibb Labb",
  },
  {
    naming: NoteNaming.KoreanHangul,
    names: "다 디 레 라 리 메 마 베 미 바 비 세 사 시 게 가 기 네 나 데 니 부 노 모 고",
  },
  {
    naming: NoteNaming.KoreanAlphabet,
    names: "Da Di Re Ra Ri Me Ma Be Mi Ba Bi Se Sa Si Ge Ga Gi Ne Na De Ni Bu No Mo Go",
  },
])("notes are called $names", ({ naming, names }) => {
  // Names leave out the octave unless asked, so only letter and alteration count here.
  const notes = readNotes(chromatic);
  expect(notes.map((note) => note.getNameForLanguage(naming)).join(" ")).toBe(names);
});

test.each([
  { naming: NoteNaming.Latin, names: "Do Re Mi Fa Sol La Si" },
  { naming: NoteNaming.Portuguese, names: "Dó Ré Mi Fá Sol Lá Si" },
  { naming: NoteNaming.Russian, names: "До Ре Ми Фа Соль Ля Си" },
  { naming: NoteNaming.Ukrainian, names: "До Ре Мі Фа Соль Ля Сі" },
  { naming: NoteNaming.Bulgarian, names: "До Ре Ми Фа Сол Ла Си" },
])("the scale of C is sung $names", ({ naming, names }) => {
  const notes = readNotes("C D E F G A B");
  expect(notes.map((note) => note.getNameForLanguage(naming)).join(" ")).toBe(names);
});

test.each([
  { note: "C#4", naming: NoteNaming.English, name: "C[#]4" },
  { note: "C4", naming: NoteNaming.English, name: "C4" },
  { note: "Bb3", naming: NoteNaming.German, name: "B[b]3" },
  { note: "F#3", naming: NoteNaming.GermanFull, name: "Fis3" },
])("only signs are marked: $name", ({ note, naming, name }) => {
  // The brackets go around a sign only. In "Fis" the ending is part of the word and stays bare.
  expect(readNote(note).getNameForLanguage(naming, true, "[", "]")).toBe(name);
});

test.each([
  { naming: NoteNaming.English, natural: 1, altered: 2, doublyAltered: 3 },
  { naming: NoteNaming.GermanFull, natural: 1, altered: 3, doublyAltered: 5 },
  { naming: NoteNaming.French, natural: 3, altered: 4, doublyAltered: 5 },
  { naming: NoteNaming.Russian, natural: 4, altered: 5, doublyAltered: 6 },
  { naming: NoteNaming.KoreanHangul, natural: 2, altered: 2, doublyAltered: 2 },
  { naming: NoteNaming.KoreanAlphabet, natural: 2, altered: 2, doublyAltered: 2 },
])("names of system $naming take up to $natural, $altered or $doublyAltered characters", (row) => {
  // In these three calls the flags ask for naturals, then for single alterations, then for double
  // ones. In French that is "Sol" with 3 characters, "Sol#" with 4 and "Solbb" with 5.
  expect(NoteNameLengths.getMaximumLength(row.naming, false, false)).toBe(row.natural);
  expect(NoteNameLengths.getMaximumLength(row.naming, true, true)).toBe(row.altered);
  expect(NoteNameLengths.getMaximumLength(row.naming, false, true)).toBe(row.doublyAltered);
});

test("only some systems write sharps and flats with signs", () => {
  // The values of a numeric enum include the names of its members as strings, so the filter keeps
  // only the numbers.
  const systems = Object.values(NoteNaming).filter((naming) => typeof naming === "number");
  const others = systems.filter((naming) => !NoteNameLengths.isUsingStandardAlterationSymbols(naming));
  const { GermanFull, DutchFull, KoreanHangul, KoreanAlphabet } = NoteNaming;
  // The comparison minds the order, which is that of the declarations in NoteNaming.
  expect(others).toEqual([GermanFull, DutchFull, KoreanHangul, KoreanAlphabet]);
});

test.each([
  { name: "C4", id: 412 },
  { name: "Bb3", id: 371 },
  { name: "Cbb1", id: 110 },
  { name: "F##5", id: 544 },
])("$name is stored as $id", ({ name, id }) => {
  // Bb3 is 3 * 100 for the octave, 7 * 10 for the letter and -1 + 2 for the flat, which makes 371.
  // The 2 keeps the last digit from going below 0: a double flat gives 0, as in 110.
  expect(readNote(name).getId()).toBe(id);
  // The three parts read from the id must rebuild the same note.
  const stored = new Note(Note.getNoteFromId(id), Note.getAlterationFromId(id), Note.getOctaveFromId(id));
  expect(stored.toString()).toBe(name);
});

test("letters go round, alterations and octaves end", () => {
  // Letters run from 1 to 7, so 8 wraps to C, 0 to B and -1 to A. The octave does not follow: it
  // stays at the default of 3.
  expect([new Note(8), new Note(0), new Note(-1)].join(" ")).toBe("C3 B3 A3");
  const note = readNote("Eb4");
  expect(() => note.setAlteration(3 as Alteration)).toThrow("Illegal argument exception");
  expect(() => note.setOctave(9)).toThrow("Illegal argument exception");
  expect(() => new Note(1, Alteration.Natural, 0)).toThrow("Illegal argument exception");
  // The setters check before they write, so the refused calls have left the note as it was.
  expect(note.toString()).toBe("Eb4");
});

test.each([
  { one: "C#4", other: "Db4", alike: true, inOctaves: true },
  { one: "Cb4", other: "B3", alike: true, inOctaves: true },
  { one: "B#3", other: "C4", alike: true, inOctaves: true },
  { one: "B##3", other: "Db4", alike: true, inOctaves: true },
  { one: "Cbb4", other: "A#3", alike: true, inOctaves: true },
  { one: "B#3", other: "C3", alike: true, inOctaves: false },
  { one: "E#4", other: "E4", alike: false, inOctaves: false },
])("$one and $other sound alike: $alike, in their octaves: $inOctaves", ({ one, other, alike, inOctaves }) => {
  expect(readNote(one).isEnharmonicallyEquivalentTo(readNote(other))).toBe(alike);
  // B#3 and C3 share semitone 0, but B#3 sounds an octave higher: 3 + floor((11 + 1) / 12) is 4.
  // Cb4 goes the other way: 4 + floor((0 - 1) / 12) is 3, the octave of B3.
  expect(readNote(one).isEnharmonicallyEquivalentTo(readNote(other), true)).toBe(inOctaves);
});

test("only double alterations and white keys in disguise are respelled, under their octave number", () => {
  const notes = readNotes("Fbb4 B##4 E#4 Cb4 B#3 Fb4 G##4 A#4 Gb4 Db4 C4");
  // Fbb4 is semitone 5 - 2 = 3, whose plain spelling is Eb. A#4 stays, because the plain spelling
  // of its semitone is Bb, which is no white key. B#3 turns into C3 and not C4, since the octave
  // number is kept.
  for (const note of notes) note.simplify();
  expect(notes.join(" ")).toBe("Eb4 C#4 F4 B4 C3 E4 A4 A#4 Gb4 Db4 C4");
});

test("Norwegian has longer endings", async () => {
  // The endings depend on the current language and not on an argument, so it has to be set before
  // the names are made. No texts are needed for that.
  await i18next.init({ lng: "nb" });
  const names = readNotes("F# Eb Ab Bb B F##").map((note) => note.getNameForLanguage(NoteNaming.GermanFull));
  // With the same naming system, F# was "Fis" and Eb was "Es" in the first test; "B" and "H" have
  // no ending and stay the same.
  expect(names.join(" ")).toBe("Fiss Ess Ass B H Fississ");
});
