import { once } from "node:events";
import { servePageFiles } from "../host/chromium/servePageFiles";
import { answerPageRequest } from "../host/answerPageRequest";

/** Where browsers of this machine find the page when no window can open. The account server lets users sign in there. */
export const webPage = "http://localhost:17441/app/";

export async function servePage(): Promise<void> {
  const answer = (method: string, path: string) => answerPageRequest("dist/build", method, `lorvan://lorvan${path}`);
  const server = servePageFiles(answer, Number(new URL(webPage).port));
  await once(server, "listening");
  server.ref();
}
