import { expect, test } from "vitest";
import { getFontSize, getIllustrationOpacity, getPlace, layoutWizard } from "./layoutWizard";

/** "n" is a normal page and "F" one of full size. */
const pagesOf = (sizes: string) => sizes.split("").map((size) => ({ isFullSizeLayout: size === "F" }));

test.each([
  { sizes: "nn", height: 746, offsets: [0, 308, 616] },
  { sizes: "nFFn", height: 746, offsets: [0, 584, 1168, 1476, 1784] },
  { sizes: "Fn", height: 746, offsets: [0, 308, 616] },
  // The end lies ahead of a lone full-size page even in a small window.
  { sizes: "F", height: 600, offsets: [0, 280] },
  { sizes: "n", height: 2000, offsets: [0, 422] },
])("the pages $sizes in a height of $height are found at $offsets", ({ sizes, height, offsets }) => {
  expect(layoutWizard(pagesOf(sizes), height)).toMatchObject({ offsets, maxScroll: offsets.at(-1) });
});

test.each([
  { height: 746, illustrationScale: 1, pageHeights: [308, 584] },
  { height: 580, illustrationScale: 0.5, pageHeights: [280, 418] },
  { height: 579, illustrationScale: 0, pageHeights: [417, 417] },
])("in a height of $height the illustration is scaled by $illustrationScale", ({ height, ...expected }) => {
  expect(layoutWizard(pagesOf("nF"), height)).toMatchObject(expected);
});

test.each([
  { scrollTop: -20, place: 0 },
  { scrollTop: 292, place: 0.5 },
  { scrollTop: 583.4, place: 1 },
  { scrollTop: 584.6, place: 1 },
  { scrollTop: 661, place: 1.25 },
  { scrollTop: 5000, place: 2 },
])("scrolled by $scrollTop, the column stands at page $place", ({ scrollTop, place }) => {
  expect(getPlace(layoutWizard(pagesOf("nF"), 746), scrollTop)).toBe(place);
});

test("the illustration never shows through a full-size page", () => {
  const places = [0, 0.5, 1, 1.3, 1.5, 2, 2.5, 3, 3.5, 3.7, 4, 5];
  const opacities = places.map((place) => +getIllustrationOpacity(pagesOf("nnFFn"), place).toFixed(2));
  expect(opacities).toEqual([1, 1, 1, 0.5, 0, 0, 0, 0, 0, 0.5, 1, 1]);
  expect(getIllustrationOpacity(pagesOf("F"), 1)).toBe(0);
});

test("only a text of more than 250 letters is set smaller, however much markup it has", () => {
  expect([250, 251, 301].map((length) => getFontSize(`<b>${"a".repeat(length)}</b>`))).toEqual([20, 18, 16]);
});
