import { join, normalize } from "node:path";
import type { PageAnswer } from "./DesktopPlatform";
import { readMovedPage } from "./readPage";
import { readConvertedSound } from "./sounds/readConvertedSound";

export const PROTOCOL_NAME = "lorvan";
const HOST = "lorvan";
const PATH = "app";
export const pageAddress = `${PROTOCOL_NAME}://${HOST}/${PATH}/`;

const METHOD_NOT_SUPPORTED = -322;
const UNKNOWN_URL_SCHEME = -302;
const NAME_NOT_RESOLVED = -105;
const FILE_NOT_FOUND = -6;

/** The page sees the files of the build folder, and nothing beside or above it (no path traversal). */
export async function answerPageRequest(buildFolder: string, method: string, url: string): Promise<PageAnswer> {
  if (method !== "GET") return { error: METHOD_NOT_SUPPORTED };
  const { protocol, host, pathname } = new URL(url);
  if (protocol !== `${PROTOCOL_NAME}:`) return { error: UNKNOWN_URL_SCHEME };
  if (host !== HOST) return { error: NAME_NOT_RESOLVED };
  const [start, section, ...pieces] = pathname.split("/");
  if (start !== "" || section !== PATH) return { error: FILE_NOT_FOUND };
  if (pieces.at(-1) === "") pieces[pieces.length - 1] = "index.html";
  const names = pieces.map(decodeName);
  if (names.includes(undefined)) return { error: FILE_NOT_FOUND };
  const relativePath = normalize(names.join("/"));
  if (relativePath.startsWith("..")) return { error: FILE_NOT_FOUND };
  const path = join(buildFolder, relativePath);
  const content =
    relativePath === "index.html" ? readMovedPage(buildFolder) : await readConvertedSound(buildFolder, path);
  return content ? { path, content } : { path };
}

/** Decoded after the path was split, so that no "%2F" turns one name into two. */
function decodeName(piece: string): string | undefined {
  try {
    const name = decodeURIComponent(piece);
    return /[/\\\0]/.test(name) ? undefined : name;
  } catch {
    return undefined;
  }
}
