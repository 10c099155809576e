import { expect, test } from "vitest";
import { checkCRC, getCRC } from "./checksum";

test.each([
  { text: "", crc: 0 },
  { text: "123456789", crc: 0xcbf43926 },
  { text: "Ré♭", crc: 3436193299 },
])("the checksum of '$text' is the one that everybody computes", ({ text, crc }) => {
  expect(getCRC(text)).toBe(crc);
  expect(checkCRC(`${text}.`, crc)).toBe(false);
});
