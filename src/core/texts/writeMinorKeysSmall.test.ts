import { expect, test } from "vitest";
import { writeMinorKeysSmall } from "./writeMinorKeysSmall";

test.each([
  ["Die Tonart ist F[#]-Moll", "Die Tonart ist f[#]-Moll"],
  ["Es-dur/C-moll", "Es-dur/c-moll"],
  ["The key is A minor", "The key is A minor"],
])("%s is written %s", (text, written) => {
  expect(writeMinorKeysSmall(text)).toBe(written);
});
