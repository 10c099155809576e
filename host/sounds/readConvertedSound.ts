import { once } from "node:events";
import { readFile } from "node:fs/promises";
import { join, posix, resolve } from "node:path";
import { Worker } from "node:worker_threads";
import { madeRate, otherRate } from "./convertSound";
import type { Order } from "./soundConverter";

const soundAtOtherRate = new RegExp(String.raw`^(.+[\\/]audio)[\\/](.+[\\/]${otherRate}[\\/].+\.wav)$`);

/**
 * In the folder of all sounds, written by their generator: the lengths that it promises for the other rate, in frames, by
 * the path of each sound. The page asks for the sounds of a bank in the same order.
 */
export const lengthsFile = "lengths.json";

/** What the page will ask for next, converted while it stores the last sound. */
let ahead: { name: string; sound: Promise<Buffer | undefined> } | undefined;

/** The content of a sound file that is not on the disk, because it is made of the one for the other rate. */
export async function readConvertedSound(buildFolder: string, path: string): Promise<Buffer | undefined> {
  const [, soundFolder, file] = soundAtOtherRate.exec(path) ?? [];
  if (!soundFolder || !file) return undefined;
  const name = file.replaceAll("\\", "/");
  const lengths = JSON.parse(await readFile(join(soundFolder, lengthsFile), "utf8")) as Record<string, number>;
  const convert = (wanted: string) => {
    const source = join(soundFolder, wanted.replace(String(otherRate), String(madeRate)));
    return convertInThread(resolve(buildFolder, "../soundConverter.js"), [source, lengths[wanted]]);
  };
  const prepared = ahead?.name === name ? await ahead.sound : undefined;
  // What was not made a moment ago may be there by now.
  const sound = prepared ?? (await convert(name));
  const names = Object.keys(lengths);
  const next = names[names.indexOf(name) + 1];
  const isOfSameBank = next !== undefined && posix.dirname(next) === posix.dirname(name);
  ahead = sound && isOfSameBank ? { name: next, sound: convert(next) } : undefined;
  return sound;
}

const idleThreads: Worker[] = [];

async function convertInThread(program: string, order: Order): Promise<Buffer | undefined> {
  const thread = idleThreads.pop() ?? new Worker(program);
  // It ends with the program, and does not keep that from ending.
  thread.unref();
  try {
    thread.postMessage(order);
    const [sound] = (await once(thread, "message")) as [Uint8Array | undefined];
    idleThreads.push(thread);
    return sound && Buffer.from(sound.buffer, sound.byteOffset, sound.length);
  } catch (error) {
    console.error("A sound could not be converted.", error);
    return undefined;
  }
}
