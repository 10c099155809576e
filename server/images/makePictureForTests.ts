import sharp, { type Sharp } from "sharp";

/** A real picture file, as the data URL that a client would send. */
export async function makePictureForTests(width: number, height: number, encode = (picture: Sharp) => picture.png()) {
  const file = await encode(sharp({ create: { width, height, channels: 3, background: "teal" } })).toBuffer();
  return `data:image/png;base64,${file.toString("base64")}`;
}
