import { fork, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import { request, type IncomingMessage } from "node:http";
import { text } from "node:stream/consumers";
import { APIStatus } from "../protocol/APIStatus";

const accountPort = Number(process.env["LORVAN_PORT"] ?? 17440);

/** True when an open suite has its server running. */
export async function isServerRunning(): Promise<boolean> {
  const headers = { Host: `api.suite.localhost:${accountPort}` };
  const question = request({ host: "127.0.0.1", port: accountPort, path: "/v3/user/data", headers, timeout: 2000 });
  question.once("timeout", () => question.destroy()).end();
  try {
    const [answer] = (await once(question, "response")) as [IncomingMessage];
    // Refused for want of a key, in words that no other program on this port would find.
    return (await text(answer)) === JSON.stringify({ status: APIStatus.NoApiKey });
  } catch {
    return false;
  }
}

/** `webPage` is where browsers find the page: the server lets users sign in there. */
export async function startServer(webPage: string): Promise<ChildProcess> {
  const child = fork("dist/server/main.js", {
    env: { LORVAN_WEB_PAGES: webPage, ...process.env },
    stdio: ["ignore", "pipe", "inherit", "ipc"],
  });
  child.stdout!.pipe(process.stdout);
  const listens = await Promise.race([
    once(child.stdout!, "data").then(() => true),
    once(child, "exit").then(() => false),
  ]);
  // It has said why.
  if (!listens) process.exit(1);
  return child;
}

export async function stopServer(server: ChildProcess): Promise<void> {
  const hasEnded = once(server, "exit");
  if (server.connected) server.disconnect();
  await hasEnded;
}
