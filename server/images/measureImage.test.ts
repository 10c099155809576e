import type { Sharp } from "sharp";
import { expect, test } from "vitest";
import { decodeImage } from "./decodeImage";
import { makePictureForTests } from "./makePictureForTests";
import { measureImage } from "./measureImage";

test.each<{ form: string; encode: (picture: Sharp) => Sharp }>([
  { form: "PNG", encode: (picture) => picture.png() },
  { form: "JPEG from a camera", encode: (picture) => picture.withMetadata().jpeg() },
  { form: "progressive JPEG", encode: (picture) => picture.jpeg({ progressive: true }) },
  { form: "lossy WebP", encode: (picture) => picture.webp() },
  { form: "lossless WebP", encode: (picture) => picture.webp({ lossless: true }) },
  { form: "extended WebP", encode: (picture) => picture.withMetadata().webp() },
])("a $form is measured, and one that is cut off has its size or none", async ({ encode }) => {
  const size = { width: 301, height: 258 };
  const { type, bytes } = decodeImage(await makePictureForTests(size.width, size.height, encode))!;
  expect(measureImage({ type, bytes })).toEqual(size);
  for (let length = 0; length < bytes.length; length++) {
    expect(measureImage({ type, bytes: bytes.subarray(0, length) }) ?? size).toEqual(size);
  }
});
