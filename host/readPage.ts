import { readFileSync } from "node:fs";
import { join } from "node:path";
import { USUAL_PORT } from "../protocol/serverAddresses";

/**
 * The page is built for an account server at the usual port. Where that is taken, `npm start` chooses another one and
 * tells it in LORVAN_PORT.
 */
function readPage(buildFolder: string): { built: string; page: string } {
  const built = readFileSync(join(buildFolder, "index.html"), "utf8");
  const port = process.env["LORVAN_PORT"] ?? USUAL_PORT;
  return { built, page: built.replaceAll(`localhost:${USUAL_PORT}`, `localhost:${port}`) };
}

/** The page for the port of this start; nothing where the one on the disk serves as it is. */
export function readMovedPage(buildFolder: string): Buffer | undefined {
  const { built, page } = readPage(buildFolder);
  return page === built ? undefined : Buffer.from(page);
}

/** The build writes the address of the sign-in page into the page. */
export function readSignInOrigin(buildFolder: string): string | undefined {
  const address = /<meta name="sign-in-origin" content="([^"]+)"/.exec(readPage(buildFolder).page)?.[1];
  return address && new URL(address).origin;
}
