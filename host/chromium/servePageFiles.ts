import { readFile } from "node:fs";
import { createServer, type Server, type ServerResponse } from "node:http";
import { extname } from "node:path";
import type { PageAnswer } from "../DesktopPlatform";

/** Images, fonts and sounds are recognised by their content. */
const contentTypes: Record<string, string> = {
  ".html": "text/html",
  ".js": "text/javascript",
  ".css": "text/css",
  ".json": "application/json",
  ".svg": "image/svg+xml",
};

/** Offers the page files, and nothing else, to this machine. */
export function servePageFiles(answer: (method: string, path: string) => Promise<PageAnswer>, port = 0): Server {
  const server = createServer((request, response) => {
    answer(request.method!, request.url!)
      .then((file) => sendPageFile(file, response))
      // A build may be replacing the page at this moment.
      .catch(() => response.destroy());
  });
  return server.listen(port, "127.0.0.1").unref();
}

/** A refused request is cut off, as if nobody were there. */
export function sendPageFile(file: PageAnswer, response: ServerResponse): void {
  if ("error" in file) {
    response.destroy();
    return;
  }
  const type = extname(file.path);
  response.setHeader("Content-Type", contentTypes[type] ?? "");
  // The page fetches its pictures ahead and shows them later. Sounds it keeps itself, and of itself the newest counts.
  response.setHeader("Cache-Control", type === ".wav" || type === ".html" ? "no-store" : "max-age=86400");
  if (file.content) {
    response.end(file.content);
    return;
  }
  // Whole, not as a stream: a start takes a hundred files, and in pieces they cost the host twice the time.
  readFile(file.path, (error, content) => {
    if (error) response.destroy();
    else response.end(content);
  });
}
