import { createInterface } from "node:readline";
import { Writable } from "node:stream";
import { runCommand } from "../runCommand";
import { replacePassword } from "./replacePassword";

/** `npm run password`, for whoever owns the server. It asks, because the shell remembers what stands in a command. */

await runCommand(async (database) => {
  let isHidden = false;
  const screen = new Writable({
    write(text: Buffer, _encoding, done) {
      if (!isHidden) process.stdout.write(text);
      done();
    },
  });
  const terminal = createInterface({
    input: process.stdin,
    output: screen,
    prompt: "",
    terminal: process.stdin.isTTY,
  });
  const lines = terminal[Symbol.asyncIterator]();
  try {
    const ask = async (question: string, isSecret = false) => {
      console.log(question);
      isHidden = isSecret;
      const line = await lines.next();
      // Ctrl+C, or a script that has no more to say.
      if (line.done) throw new Error("The old password is still valid.");
      return line.value;
    };
    return await replacePassword(database, ask, process.stdin.isTTY);
  } finally {
    terminal.close();
  }
});
