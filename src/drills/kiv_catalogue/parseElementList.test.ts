import { expect, test } from "vitest";
import { parseElementList } from "./parseElementList";

test("each element has its weight, its mark and the starting question of the list", () => {
  expect(parseElementList("!~ 8 8 ×3;\n  4r ×12; ~ ×0", 5).map(String)).toEqual([
    "{[TIE,1/8,1/8], 3, true, 5}",
    "{[1/4R], 12, false, 5}",
    "{[TIE], 0, false, 5}",
  ]);
});

test.each(["4", "4 ×2;", "×2", "4 ×2 8 ×3", "4 ×-1"])("'%s' is refused", (text) => {
  expect(() => parseElementList(text)).toThrow("Invalid");
});
