import { getCanvasAndContext } from "../../core/utils/canvas";
import { fetch } from "../../core/utils/requests";
import { readAsDataURL } from "../readAsDataURL";

/** Sharp in the largest circle on a screen of threefold density. */
const avatarSide = 288;

/** Anything larger is no photograph, and reading it could stall the window. */
export const largestAvatarFileMegabytes = 50;

/**
 * The square in the middle of a picture as a small data URL. Everybody on a leaderboard fetches it, so a photograph goes
 * neither in its full size nor with the place where it was taken. Fails when the file is no picture.
 */
export async function makeAvatarData(file: Blob): Promise<string> {
  const picture = await createImageBitmap(file);
  const side = Math.min(picture.width, picture.height);
  const length = Math.min(side, avatarSide);
  const [canvas, context] = getCanvasAndContext(length, length);
  context.imageSmoothingQuality = "high";
  const [left, top] = [(picture.width - side) / 2, (picture.height - side) / 2];
  context.drawImage(picture, left, top, side, side, 0, 0, length, length);
  picture.close();
  return canvas.toDataURL("image/webp", 0.9);
}

/** Byte for byte, as a data URL. */
export async function downloadAvatarData(url: string): Promise<string> {
  return readAsDataURL(await (await fetch(url)).blob());
}
