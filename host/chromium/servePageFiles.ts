import { createReadStream } from "node:fs";
import { createServer, type Server } from "node:http";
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

/** Offers the page files, and nothing else, to this machine. A refused request is cut off, as if nobody were there. */
export function servePageFiles(answer: (method: string, path: string) => PageAnswer, port = 0): Server {
  const server = createServer((request, response) => {
    const file = answer(request.method!, request.url!);
    if ("error" in file) {
      response.destroy();
      return;
    }
    const type = extname(file.path);
    response.setHeader("Content-Type", contentTypes[type] ?? "");
    // The page fetches its pictures ahead and shows them later. Sounds it keeps itself, and of itself the newest counts.
    response.setHeader("Cache-Control", type === ".wav" || type === ".html" ? "no-store" : "max-age=86400");
    createReadStream(file.path)
      .on("error", () => response.destroy())
      .pipe(response);
  });
  return server.listen(port, "127.0.0.1").unref();
}
