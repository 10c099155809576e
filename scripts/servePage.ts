import { once } from "node:events";
import { servePageFiles } from "../host/chromium/servePageFiles";
import { answerPageRequest } from "../host/answerPageRequest";

/** Where browsers of this machine find the page when no window can open. The account server lets users sign in there. */
export const webPage = "http://localhost:17441/app/";

export async function servePage(): Promise<void> {
  const { port } = new URL(webPage);
  const answer = (method: string, path: string) => answerPageRequest("dist/build", method, `lorvan://lorvan${path}`);
  const server = servePageFiles(answer, Number(port));
  await once(server, "listening").catch(() => {
    throw new Error(`Port ${port} is taken, but the page needs it: end the program that uses it.`);
  });
  server.ref();
}
