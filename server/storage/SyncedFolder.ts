import fs from "node:fs";
import type { PGlite } from "@electric-sql/pglite";
import { NodeFS } from "@electric-sql/pglite/nodefs";

type EngineOptions = Parameters<NodeFS["init"]>[1];

/**
 * The files of the embedded database. The engine leaves it to the system when a write reaches the disk, which survives
 * a killed program but not a power cut: here its wish to have a file written is carried out.
 */
export class SyncedFolder extends NodeFS {
  override async init(engine: PGlite, options: EngineOptions) {
    const result = await super.init(engine, options);
    result.emscriptenOpts.preRun?.push(({ NODEFS }) => {
      const files = NODEFS as unknown as EngineFiles;
      files.stream_ops.fsync = ({ nfd }) => files.tryFSOperation(() => syncToDisk(nfd));
    });
    return result;
  }
}

function syncToDisk(file: number): void {
  try {
    fs.fsyncSync(file);
  } catch (error) {
    // Windows does this for files alone. To the engine a refusal is a lost write, after which it ends its work.
    const isRefused = (error as NodeJS.ErrnoException).code === "EPERM" && fs.fstatSync(file).isDirectory();
    if (!isRefused) throw error;
  }
}

/** The part of the engine's way to real files that has no published type. */
interface EngineFiles {
  readonly stream_ops: { fsync?: (stream: { readonly nfd: number }) => void };
  /** Hands a failure on in the engine's own numbers. */
  tryFSOperation(operation: () => void): void;
}
