import { readAsDataURL } from "../../../readAsDataURL";

/** Three times the least that the server takes: sharp in any header, and quick for every member to fetch. */
const ample = { width: 2700, height: 1800 };

/**
 * The whole of a picture, upright, as a data URL. It is painted anew because a photograph's file tells where it was
 * taken, and every member of the program gets the file. Fails when the file is no picture.
 */
export async function makePictureData(file: Blob): Promise<string> {
  const picture = await createImageBitmap(file);
  const scale = Math.min(1, Math.max(ample.width / picture.width, ample.height / picture.height));
  const canvas = new OffscreenCanvas(Math.round(picture.width * scale), Math.round(picture.height * scale));
  const context = canvas.getContext("2d")!;
  context.imageSmoothingQuality = "high";
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();
  return readAsDataURL(await canvas.convertToBlob({ type: "image/webp", quality: 0.9 }));
}
