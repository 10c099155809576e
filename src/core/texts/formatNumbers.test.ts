/*
 * Checks that numbers follow the language of i18next in their decimals, units and grouping.
 */
import i18next from "i18next";
import { expect, test } from "vitest";
import {
  formatFraction,
  formatGrouped,
  formatMilliseconds,
  formatPercent,
  localizedRoundToPlaces,
} from "./formatNumbers";

// Spanish groups only from five digits on: 6600, but 12.500. Milliseconds are never grouped.
test.each([
  { locale: "en", written: "2.0 | 1.25 | 67% | 1200ms | 6,600 | 12,500" },
  { locale: "es", written: "2,0 | 1,25 | 67 % | 1200 ms | 6600 | 12.500" },
  { locale: "ru", written: "2,0 | 1,25 | 67 % | 1200 мс | 6 600 | 12 500" },
])("numbers are written as $written in $locale", async ({ locale, written }) => {
  await i18next.init({ lng: locale });
  const numbers = [
    localizedRoundToPlaces(2, 1),
    formatFraction(1.25),
    formatPercent(66.7),
    formatMilliseconds(1200),
    formatGrouped(6600),
    formatGrouped(12_500),
  ];
  // Some locales put no-break spaces in numbers; plain blanks keep the table readable.
  expect(numbers.join(" | ").replaceAll(/\s/g, " ")).toBe(written);
});
