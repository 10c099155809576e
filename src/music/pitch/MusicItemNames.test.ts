/*
 * Checks names against the English texts, which are loaded into i18next before the first test.
 * Samples show how intervals, inversions and scales read, and one test goes through the whole
 * range, so that a text which is missing or used twice shows up.
 */
import i18next from "i18next";
import { beforeAll, expect, test } from "vitest";
import englishTexts from "../../../assets/texts/en/music_items.json";
import { Interval } from "./Interval";
import { IntervalQuality } from "./IntervalQuality";
import { MusicItemNames } from "./MusicItemNames";
import { noScale, ScaleType } from "./ScaleType";

beforeAll(async () => {
  await i18next.init({ lng: "en", resources: { en: { "zav-strings_music_items": englishTexts.zav } } });
});

test.each([
  { interval: "P1", name: "perfect unison" },
  { interval: "A4", name: "augmented fourth" },
  { interval: "M9", name: "major ninth" },
  { interval: "M10", name: "M10" },
  { interval: "d12", name: "d12" },
])("$interval is called $name", ({ interval, name }) => {
  expect(MusicItemNames.getIntervalName(Interval.parse(interval))).toBe(name);
  expect(MusicItemNames.getIntervalShortName(Interval.parse(interval))).toBe(interval);
});

test("every interval up to the ninth and every scale has a text of its own", () => {
  // Nine numbers times five qualities make 45 pairs: i = 20 gives number 2 and quality 2, the
  // major third. Pairs that make no interval, such as a perfect third, are filtered out next.
  const pairs = Array.from({ length: 45 }, (_, i) => ({ number: i % 9, quality: Math.floor(i / 9) }));
  const intervals = pairs.filter(({ number, quality }) => Interval.isValid(number, quality));
  const names = [
    ...intervals.map(({ number, quality }) => MusicItemNames.getIntervalName(new Interval(number, quality))),
    ...[...Array(31).keys(), noScale].map((scale) => MusicItemNames.getScaleName(scale)),
  ];
  // Four numbers with three qualities and five with four make 32 intervals; the scales 0 to 30 and
  // noScale make another 32. A set drops duplicates, so a shared name would lower its size.
  expect(new Set(names).size).toBe(32 + 32);
  // A key without a text comes back itself.
  expect(names.filter((name) => name === "" || name.includes("_"))).toEqual([]);
});

test("inversions, qualities and scales are written as their place on the screen needs them", () => {
  expect(MusicItemNames.getChordInversionName(0)).toBe("root position");
  expect(MusicItemNames.getChordInversionName(1)).toBe("1{st} inversion");
  // The second argument takes the braces away, for places that cannot raise the "st".
  expect(MusicItemNames.getChordInversionName(1, true)).toBe("1st inversion");
  expect(MusicItemNames.getChordInversionName(4)).toBe("");
  expect(MusicItemNames.getIntervalShortQualityName(IntervalQuality.Diminished)).toBe("d");
  expect(MusicItemNames.getScaleName(ScaleType.HalfDiminished)).toBe("locrian ♮2");
  // 31 is one past the last scale, so it has no name.
  expect(MusicItemNames.getScaleName(31)).toBe("");
  const name = MusicItemNames.getScaleNameWithSubstitution(ScaleType.LydianDominant, "[[b]]", "[[n]]", "[[#]]");
  expect(name).toBe("lydian [[b]]7");
});
