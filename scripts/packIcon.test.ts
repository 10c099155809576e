import { expect, test } from "vitest";
import { packIcon } from "./packIcon";

test("an icon tells where each of its pictures lies", () => {
  const pictures = [
    { size: 32, png: Buffer.from("large picture") },
    { size: 16, png: Buffer.from("small") },
  ];
  const icon = packIcon(pictures);
  const read = pictures.map((_, n) => {
    const entry = icon.subarray(6 + 16 * n);
    const offset = entry.readUInt32LE(12);
    return { size: entry[0], png: icon.subarray(offset, offset + entry.readUInt32LE(8)) };
  });
  expect([icon.readUInt16LE(2), icon.readUInt16LE(4)]).toEqual([1, pictures.length]);
  expect(read).toEqual(pictures);
});
