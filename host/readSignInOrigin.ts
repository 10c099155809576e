import { readFileSync } from "node:fs";
import { join } from "node:path";

/** Reads the address of the sign-in page. The build decides on it, and writes it into the page for the host to read. */
export function readSignInOrigin(buildFolder: string): string | undefined {
  const page = readFileSync(join(buildFolder, "index.html"), "utf8");
  return /<meta name="sign-in-origin" content="([^"]+)"/.exec(page)?.[1];
}
