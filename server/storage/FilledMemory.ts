import { existsSync, readdirSync, readFileSync } from "node:fs";
import { join, relative } from "node:path";
import { MemoryFS, PGlite } from "@electric-sql/pglite";
import { emptyDatabase } from "./makeDatabase";

/** Memory that begins with the files of the empty database. Without one, the engine takes seconds to make its own. */
export class FilledMemory extends MemoryFS {
  override async initialSyncFs() {
    if (!existsSync(emptyDatabase)) return;
    const { FS } = this.pg!.Module;
    FS.mkdirTree(PGlite.paths.PGDATA);
    for (const entry of readdirSync(emptyDatabase, { recursive: true, withFileTypes: true })) {
      const path = join(entry.parentPath, entry.name);
      const place = `${PGlite.paths.PGDATA}/${relative(emptyDatabase, path).replaceAll("\\", "/")}`;
      if (entry.isDirectory()) FS.mkdirTree(place);
      else FS.writeFile(place, readFileSync(path));
    }
  }
}
