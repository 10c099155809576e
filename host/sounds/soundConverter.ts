import { existsSync, readFileSync } from "node:fs";
import { parentPort } from "node:worker_threads";
import { convertSound } from "./convertSound";

/** The path of a sound, and the length that it shall have, in frames, if that is settled. */
export type Order = [path: string, newFrames?: number];

/** A thread of its own, because whoever serves the page has to answer it meanwhile. */
parentPort!.on("message", ([path, newFrames]: Order) => {
  // The first start opens the window before all sounds are made.
  const sound = existsSync(path) ? convertSound(readFileSync(path), newFrames) : undefined;
  parentPort!.postMessage(sound, sound && [sound.buffer as ArrayBuffer]);
});
