import fc from "fast-check";
import { expect, test } from "vitest";
import { decrypt, encrypt } from "./cipher";

test("what earlier versions stored can still be read", () => {
  expect(encrypt("Ré♭ 🎵", "k3v9")).toBe("OcOa4pibGfClvoY=");
});

test("every text comes back, in any script", () => {
  const key = fc.stringMatching(/^[a-z0-9]{1,16}$/);
  fc.assert(fc.property(fc.string({ unit: "binary" }), key, (text, k) => decrypt(encrypt(text, k), k) === text));
  // Enciphered with "a" this letter looks like a byte order mark, which a plain decoder drops.
  expect(decrypt(encrypt("\ufe9e", "a"), "a")).toBe("\ufe9e");
});

test.each(["no Base64!", btoa("\xff\xfe")])("the damaged text %j is refused", (text) => {
  expect(() => decrypt(text, "a")).toThrow();
});
