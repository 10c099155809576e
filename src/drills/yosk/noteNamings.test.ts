import { expect, test } from "vitest";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { reciteNoteNames } from "./noteNamings";

test.each([
  { naming: NoteNaming.DutchFull, names: "A B C D E F G" },
  { naming: NoteNaming.German, names: "A H C D E F G" },
  { naming: NoteNaming.French, names: "Do Ré Mi Fa Sol La Si" },
  { naming: NoteNaming.Bulgarian, names: "До Ре Ми Фа Сол Ла Си" },
  { naming: NoteNaming.KoreanHangul, names: "가 나 다 라 마 바 사" },
  { naming: NoteNaming.KoreanAlphabet, names: "Ga Na Da Ra Ma Ba Sa" },
])("children recite $names", ({ naming, names }) => {
  expect(reciteNoteNames(naming).join(" ")).toBe(names);
});
