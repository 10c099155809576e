/*
 * Pairs Accept-Language headers with the locale expected for each.
 */
import { expect, test } from "vitest";
import { chooseLocale } from "./chooseLocale";

// In the third row ja is not offered, and pl at 0.7 beats en at 0.5.
test.each([
  [undefined, "en"],
  ["de-AT,de;q=0.9,en;q=0.8", "de"],
  ["ja, en;q=0.5, pl;q=0.7", "pl"],
  ["fr;q=0,ru;q=what,it;q=0.1", "it"],
  ["en-gb", "en-GB"],
  ["en-AU,fr", "en"],
  ["es-MX,es;q=0.9", "es"],
  ["es", "es-ES"],
  ["pt-BR", "pt-BR"],
  ["no", "nb"],
  ["*,constructor", "en"],
])("a browser that accepts %s reads %s", (header, locale) => {
  expect(chooseLocale(header)).toBe(locale);
});
