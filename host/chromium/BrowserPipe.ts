import type { ProtocolMapping } from "devtools-protocol/types/protocol-mapping";
import { spawn } from "node:child_process";
import type { Readable, Writable } from "node:stream";

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;
type Params<Name extends keyof Commands> = Commands[Name]["paramsType"] extends []
  ? Record<string, never>
  : Commands[Name]["paramsType"][0];
type Result<Name extends keyof Commands> = Commands[Name]["returnType"];
type Reply = { id: number; result?: unknown; error?: { message: string } };

/** One case for each event, so that its name tells the type of its values. */
export type BrowserEvent = {
  [Name in keyof Events]: { method: Name; params: Events[Name][0]; sessionId?: string };
}[keyof Events];

/** A browser steered through its DevTools pipes: it opens no port for this, and it ends when the host does. */
export class BrowserPipe {
  private readonly input: Writable;
  private readonly replies = new Map<number, (reply: Reply) => void>();
  private lastId = 0;

  constructor(
    program: string,
    flags: string[],
    onEvent: (event: BrowserEvent) => void,
    onEnd: (exitCode: number) => void,
  ) {
    const browser = spawn(program, ["--remote-debugging-pipe", ...flags], {
      // In a group of its own, or Ctrl+C would reach it too, and end the page before it has finished.
      detached: process.platform !== "win32",
      stdio: ["ignore", "ignore", "ignore", "pipe", "pipe"],
    });
    // A program that could not be started is reported as closed too.
    browser.once("error", () => {});
    browser.once("close", (code) => onEnd(code ?? 1));
    this.input = browser.stdio[3] as Writable;
    // The browser may have gone a moment before we write.
    this.input.on("error", () => {});
    void this.read(browser.stdio[4] as Readable, onEvent);
  }

  ask<Name extends keyof Commands>(method: Name, params: Params<Name>, sessionId?: string): Promise<Result<Name>> {
    const id = this.tell(method, params, sessionId);
    return new Promise((resolve, reject) => {
      this.replies.set(id, ({ result, error }) => {
        if (error) reject(new Error(`${method}: ${error.message}`));
        else resolve(result as Result<Name>);
      });
    });
  }

  /** For commands whose page may close meanwhile: nobody hears of their failure. */
  tell<Name extends keyof Commands>(method: Name, params: Params<Name>, sessionId?: string): number {
    const id = ++this.lastId;
    this.input.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
    return id;
  }

  private async read(output: Readable, onEvent: (event: BrowserEvent) => void): Promise<void> {
    let rest = "";
    for await (const text of output.setEncoding("utf8")) {
      const messages = (rest + text).split("\0");
      rest = messages.pop()!;
      for (const message of messages.map((json) => JSON.parse(json) as BrowserEvent | Reply)) {
        if ("method" in message) {
          // On its own, so that a failure in there ends neither the reading nor the other events.
          queueMicrotask(() => onEvent(message));
        } else {
          this.replies.get(message.id)?.(message);
          this.replies.delete(message.id);
        }
      }
    }
  }
}
