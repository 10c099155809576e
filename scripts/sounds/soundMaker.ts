import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { constants, setPriority } from "node:os";
import { dirname, join } from "node:path";
import { renamePatiently } from "../../server/storage/renamePatiently";
import { encodeWav } from "./encodeWav";
import { allSounds } from "./listSounds";
import { mixPreview } from "./mixPreview";
import type { Preview } from "./previews";

/** An order to a process that makes sounds. It answers each one, with what went wrong if anything did. */
export interface Order {
  folder: string;
  /** The paths of the sounds. */
  sounds: string[];
  previews: Preview[];
}

// The window may already be open, and whoever plays comes first.
setPriority(constants.priority.PRIORITY_LOW);

process.on("message", ({ folder, sounds, previews }: Order) => {
  void fill(folder, sounds, previews)
    .then(
      () => "",
      (error: Error) => error.message,
    )
    // With somebody to take a failure: the suite may be closed at this very moment.
    .then((fault) => process.send!(fault, undefined, undefined, () => {}));
});

// Nobody waits for the rest any more: there is nothing left to do, or the suite was closed.
process.on("disconnect", () => process.exit());
// Ctrl+C reaches this process too, which would then look like a failure to the one that is waiting for it.
process.on("SIGINT", () => {});

async function fill(folder: string, sounds: readonly string[], previews: readonly Preview[]): Promise<void> {
  for (const path of sounds) {
    const sides = await allSounds.find((sound) => sound.path === path)!.record();
    await write(join(folder, path), encodeWav(sides));
  }
  for (const preview of previews) await write(join(folder, preview.path), await mixPreview(folder, preview));
}

/** Under a name of its own first: a file is then either whole or not there, even when two starts make it at once. */
async function write(path: string, bytes: Uint8Array): Promise<void> {
  mkdirSync(dirname(path), { recursive: true });
  const unfinished = `${path}.${process.pid}`;
  try {
    writeFileSync(unfinished, bytes);
    await renamePatiently(unfinished, path);
  } catch (error) {
    // A disk that is full would otherwise become fuller with each start.
    rmSync(unfinished, { force: true });
    throw error;
  }
}
