import { renameSync, rmSync } from "node:fs";
import { connect, createServer } from "node:net";
import { text } from "node:stream/consumers";

type OnSecondLaunch = (commandLine: readonly string[]) => void;

/** Resolves to false when another launch holds `address`: that one has then been told this command line. */
export async function claimSingleInstance(address: string, onSecondLaunch: OnSecondLaunch): Promise<boolean> {
  for (;;) {
    if (await listen(address, onSecondLaunch)) return true;
    if (await handOver(address)) return false;
    // The file of a launch that crashed. It is moved before it is removed, because another launch may have
    // replaced it a moment ago.
    const abandoned = `${address}.${process.pid}`;
    try {
      renameSync(address, abandoned);
    } catch {
      continue; // Its holder has just gone in order.
    }
    if (await handOver(abandoned)) {
      renameSync(abandoned, address);
      return false;
    }
    rmSync(abandoned);
  }
}

function listen(address: string, onSecondLaunch: OnSecondLaunch): Promise<boolean> {
  return new Promise((resolve, reject) => {
    const server = createServer({ allowHalfOpen: true }, (socket) => {
      void text(socket).then((commandLine) => {
        // First of all, because the other launch waits for it: what it sent may be anything.
        socket.end();
        onSecondLaunch(JSON.parse(commandLine));
      });
    });
    server.once("error", (error: NodeJS.ErrnoException) => {
      if (error.code === "EADDRINUSE") resolve(false);
      else reject(error);
    });
    server.listen(address, () => resolve(true)).unref();
    process.once("exit", () => server.close());
  });
}

function handOver(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const socket = connect(address, () => socket.end(JSON.stringify(process.argv)));
    socket
      .resume()
      .once("error", () => resolve(false))
      .once("end", () => resolve(true));
  });
}
