import { createHash, createHmac, randomBytes } from "node:crypto";
import { mkdirSync, readFileSync, rmdirSync, rmSync, statSync, writeFileSync } from "node:fs";
import { connect, createServer, type Server } from "node:net";
import { join } from "node:path";
import { text } from "node:stream/consumers";
import { setTimeout as sleep } from "node:timers/promises";

/** The longest socket address that every system takes whole; a longer one is cut off without a word. */
const LONGEST_ADDRESS = 100;
/** The file with the key by which the holder's answers are recognised. It is another one for each claim. */
const keyName = "in-use.key";
/** Clearing away takes an instant, so a guard of this age belongs to a process that was killed meanwhile. */
const ABANDONED_AFTER_MS = 5000;
/** The holder may be opening its database, and answers nobody meanwhile. */
const LONGEST_ANSWER_MS = 10_000;

/**
 * Claims a folder for this process until the claim is closed; resolves to nothing when another process holds it. The
 * claim is a socket and not a file with a process number: the system ends it with its holder, however that dies, and
 * no later process can be taken for the holder. `port` is what `askHolder` finds out.
 */
export async function claimFolder(folder: string, port = ""): Promise<Server | undefined> {
  const address = findAddress(folder);
  const key = randomBytes(32);
  const answer = (question: Buffer) => `${port} ${sign(key, question + port)}`;
  for (;;) {
    const claim = await listenAt(address, answer);
    if (claim) {
      leaveKey(folder, key);
      return claim;
    }
    if (await isHeld(address)) return undefined;
    await clearAway(address);
  }
}

/**
 * The port of the suite's own server that holds a folder. It is empty when another program holds it, such as a shared
 * server, and nothing when none does. Any user of a Windows machine could listen at the address, so the answer has to be
 * signed with a key that lies in the folder.
 */
export async function askHolder(folder: string): Promise<string | undefined> {
  const question = randomBytes(32).toString("hex");
  try {
    const visitor = connect(findAddress(folder));
    visitor.setTimeout(LONGEST_ANSWER_MS, () => visitor.destroy());
    visitor.write(question);
    const [port, signature] = (await text(visitor)).split(" ");
    return signature === sign(readFileSync(join(folder, keyName)), question + port) ? port : undefined;
  } catch {
    return undefined;
  }
}

function leaveKey(folder: string, key: Buffer): void {
  try {
    writeFileSync(join(folder, keyName), key, { mode: 0o600 });
  } catch {
    // Then nobody believes the holder. On a full disk it will not hold the folder for long.
  }
}

function sign(key: Buffer, words: string): string {
  return createHmac("sha256", key).update(words).digest("hex");
}

function findAddress(folder: string): string {
  const address =
    process.platform === "win32"
      ? `\\\\.\\pipe\\lorvan-${createHash("sha256").update(folder).digest("hex")}`
      : join(folder, "in-use");
  if (Buffer.byteLength(address) <= LONGEST_ADDRESS) return address;
  throw new Error(`The path of the folder ${folder} is too long: name a shorter one in LORVAN_DATA_FOLDER.`);
}

function listenAt(address: string, answer: (question: Buffer) => string): Promise<Server | undefined> {
  return new Promise((resolve, reject) => {
    const claim = createServer((visitor) => {
      // Most only look whether somebody is there, and are gone again.
      visitor.on("error", () => {}).once("data", (question) => visitor.end(answer(question)));
    });
    claim.once("error", (error: NodeJS.ErrnoException) => {
      if (error.code === "EADDRINUSE") resolve(undefined);
      else reject(error);
    });
    claim.listen(address, () => resolve(claim)).unref();
  });
}

function isHeld(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const visitor = connect(address);
    visitor.once("connect", () => {
      visitor.destroy();
      resolve(true);
    });
    visitor.once("error", () => resolve(false));
  });
}

/** Removes the socket of a killed holder. One process at a time: two at once could remove each other's new claim. */
async function clearAway(address: string): Promise<void> {
  const guard = `${address}.clearing`;
  try {
    mkdirSync(guard);
  } catch {
    const since = statSync(guard, { throwIfNoEntry: false })?.mtimeMs ?? Date.now();
    // Either way: the clock may have been ahead when it was made.
    if (Math.abs(Date.now() - since) > ABANDONED_AFTER_MS) rmdirSync(guard);
    await sleep(20);
    return;
  }
  if (!(await isHeld(address))) rmSync(address, { force: true });
  rmdirSync(guard);
}
