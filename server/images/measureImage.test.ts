/*
 * Measures real files, encoded on the spot, and altered copies of them. The pictures pass through
 * decodeImage first, as a client's would, and the expected size is the one they were made with.
 * The altered JPEGs try how segments are walked and how scans are counted.
 */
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
  // Unequal sides that each need two bytes, 0x012d and 0x0102, so that swapped sides or swapped
  // bytes would give another size.
  const size = { width: 301, height: 258 };
  // The data URL says PNG for every form, but decodeImage goes by the first bytes, so a JPEG still
  // reaches the JPEG reader.
  const { type, bytes } = decodeImage(await makePictureForTests(size.width, size.height, encode))!;
  expect(measureImage({ type, bytes })).toEqual(size);
  for (let length = 0; length < bytes.length; length++) {
    // No size is accepted here. A wrong one fails, and so does a read past the end, which throws.
    expect(measureImage({ type, bytes: bytes.subarray(0, length) }) ?? size).toEqual(size);
  }
});

const makeJPEG = async (encode: (picture: Sharp) => Sharp) =>
  Buffer.from(decodeImage(await makePictureForTests(300, 200, encode))!.bytes);

test.each([0x00, 0x01, 0xd0])("the marker %i, which has no length, does not hide a JPEG's frame", async (marker) => {
  const file = await makeJPEG((picture) => picture.jpeg());
  const frame = file.indexOf("\xff\xc0", 0, "latin1");
  const smallFrame = Buffer.from([0xff, 0xc0, 0, 11, 8, 0, 10, 0, 10, 1, 1, 0x11, 0]);
  // Where the next segment would begin if the frame's own marker were a length.
  const decoy = Buffer.concat([file.subarray(frame), Buffer.alloc(0xffc0)]).fill(smallFrame, 0xffc0, 0xffc0 + 13);
  // A reader that took the bytes after the stray marker, ff c0, for a length would jump 0xffc0
  // bytes into the decoy and answer 10 by 10.
  const bytes = Buffer.concat([file.subarray(0, frame), Buffer.from([0xff, marker]), decoy]);
  expect(measureImage({ type: "image/jpeg", bytes })).toEqual({ width: 300, height: 200 });
});

test("a JPEG whose last scan comes again and again has no size", async () => {
  const file = await makeJPEG((picture) => picture.jpeg({ progressive: true }));
  const lastScan = file.subarray(file.lastIndexOf("\xff\xda", undefined, "latin1"), -2);
  // With the file's own scans, these copies pass the limit of 100. They stand before the two bytes
  // of the end marker, because counting stops there.
  const bytes = Buffer.concat([file.subarray(0, -2), ...Array<Buffer>(100).fill(lastScan), file.subarray(-2)]);
  expect(measureImage({ type: "image/jpeg", bytes })).toBeUndefined();
});
