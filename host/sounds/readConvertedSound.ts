import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { convertSound } from "./convertSound";

/** Every sound is made for the first rate. A device that works at the second one gets it converted. */
const madeRate = "48000";
const otherRate = "44100";
const soundAtOtherRate = new RegExp(String.raw`^(.+[\\/]audio)[\\/](.+[\\/]${otherRate}[\\/].+\.wav)$`);

/**
 * In the folder of all sounds, written by their generator: the lengths that it promises for the other rate, in frames, by
 * the path of each sound.
 */
export const lengthsFile = "lengths.json";

/** The content of a sound file that is not on the disk, because it is made of the one for the other rate. */
export async function readConvertedSound(path: string): Promise<Buffer | undefined> {
  const [, soundFolder, name] = soundAtOtherRate.exec(path) ?? [];
  if (!soundFolder || !name) return undefined;
  try {
    const lengths = JSON.parse(await readFile(join(soundFolder, lengthsFile), "utf8")) as Record<string, number>;
    const sound = await readFile(join(soundFolder, name.replace(otherRate, madeRate)));
    return await convertSound(sound, Number(otherRate), lengths[name.replaceAll("\\", "/")]);
  } catch {
    // It is not made yet.
    return undefined;
  }
}
