/*
 * Checks how braced letters become note names in several languages: where a capital stays, and
 * whether a sign is spoken or left in its brackets.
 */
import { expect, test } from "vitest";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { substituteDynamicNoteNames } from "./substituteDynamicNoteNames";

// In the second French text `{E}` follows a full stop, a line break and `<b>`, so it opens a
// sentence and keeps its capital, while `{D}` after the colon becomes small.
test.each([
  { text: "{B}[b] major", naming: NoteNaming.English, named: "B[b] major" },
  {
    text: "{G} majeur, avec {F}[#]. {B} est nouveau.",
    naming: NoteNaming.French,
    named: "Sol majeur, avec fa[#]. Si est nouveau.",
  },
  {
    text: "Nouveau : <b>{D}</b>.\n<b>{E}</b> suit.",
    naming: NoteNaming.French,
    named: "Nouveau : <b>ré</b>.\n<b>Mi</b> suit.",
  },
  { text: "{F}[#]-Moll, {F}[#]-Dur", naming: NoteNaming.German, named: "fis-Moll, Fis-Dur" },
  { text: "{B}[b]-Dur, {E}[b]-Dur, {A}[b]-Moll", naming: NoteNaming.GermanFull, named: "B-Dur, Es-Dur, as-Moll" },
  { text: "{E}[b] majeur, met {B}[b]. {F}[#]", naming: NoteNaming.DutchFull, named: "Es majeur, met Bes. Fis" },
  { text: "{F}[#], {D}[b]", naming: NoteNaming.Russian, named: "Фа-диез, ре-бемоль" },
])("$text reads $named", ({ text, naming, named }) => {
  expect(substituteDynamicNoteNames(text, naming)).toBe(named);
});
