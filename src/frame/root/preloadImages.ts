import { getImageUrl } from "../../core/appPaths";
import { fetch, preloadImage } from "../../core/utils/requests";
import { imagePreloadList } from "./imagePreloadList";

/** Fetches all pictures at once and reports the part that has arrived, from 0 to 1. A picture that fails counts as done. */
export async function preloadImages(onProgress: (progress: number) => void): Promise<void> {
  const receivedBytes = new Map<string, number>();
  let totalBytes = 0;
  void getTotalBytes().then((bytes) => (totalBytes = bytes));
  const preload = (path: string) =>
    preloadImage(getImageUrl(path), (bytes) => {
      receivedBytes.set(path, bytes);
      if (totalBytes > 0) onProgress(sum(receivedBytes.values()) / totalBytes);
    });
  await Promise.all(imagePreloadList.map(preload));
}

/** From the list that the build writes beside the pictures. Without it there is no progress to show, and no harm done. */
async function getTotalBytes(): Promise<number> {
  try {
    const answer = await fetch(getImageUrl("sizes.json"));
    const sizes = (await answer.json()) as Readonly<Record<string, number>>;
    return sum(imagePreloadList.map((path) => sizes[path] ?? 0));
  } catch {
    return 0;
  }
}

const sum = (numbers: Iterable<number>) => [...numbers].reduce((total, number) => total + number, 0);
