import { readFileSync } from "node:fs";
import { join } from "node:path";

/** Where the sign-in page is. The build decides that, and writes it into the page for the host to read. */
export function readSignInOrigin(buildFolder: string): string | undefined {
  const page = readFileSync(join(buildFolder, "index.html"), "utf8");
  return /<meta name="sign-in-origin" content="([^"]+)"/.exec(page)?.[1];
}
