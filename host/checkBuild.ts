import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";

/** Without its scripts the page only waits or shows an error, so a build that was cut short is told here. */
export function checkBuild(buildFolder: string): void {
  const page = join(buildFolder, "index.html");
  const files = existsSync(page) ? (readFileSync(page, "utf8").match(/assets\/[\w.-]+/g) ?? []) : ["index.html"];
  const missing = files.find((file) => !existsSync(join(buildFolder, file)));
  if (missing)
    throw new Error(`The build lacks ${join(buildFolder, missing)}: delete the folder "dist" and start again.`);
}
