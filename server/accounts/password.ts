import { randomBytes, timingSafeEqual, type ScryptOptions } from "node:crypto";
import { once } from "node:events";
import { availableParallelism } from "node:os";
import { Worker } from "node:worker_threads";
import { FairQueue } from "./FairQueue";

const KEY_BYTES = 32;
/** About a fifth of a second and 32 MB for each guess. */
const cost = { N: 2 ** 15, r: 8, p: 3 };

const hashing = new FairQueue(availableParallelism());

/** The costs stand before the key, so that a later version can raise them and still check this one's. */
export async function hashPassword(password: string, sender: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await hashing.run(sender, () => deriveKey(password, salt, cost));
  return [cost.N, cost.r, cost.p, salt.toString("base64"), key.toString("base64")].join(":");
}

export async function isPassword(password: string, hash: string, sender: string): Promise<boolean> {
  const [N, r, p, salt = "", key = ""] = hash.split(":");
  const costThen = { N: Number(N), r: Number(r), p: Number(p) };
  const derived = await hashing.run(sender, () => deriveKey(password, Buffer.from(salt, "base64"), costThen));
  return timingSafeEqual(derived, Buffer.from(key, "base64"));
}

/** Threads of its own: Node has only four for its `scrypt`, on any machine, and they also look up names and read files. */
const threadProgram = `
  const { parentPort } = require("node:worker_threads");
  const { scryptSync } = require("node:crypto");
  parentPort.on("message", (values) => parentPort.postMessage(scryptSync(...values)));
`;
const idleThreads: Worker[] = [];

async function deriveKey(password: string, salt: Buffer, cost: ScryptOptions): Promise<Buffer> {
  const thread = idleThreads.pop() ?? new Worker(threadProgram, { eval: true, execArgv: [] });
  thread.ref();
  const options: ScryptOptions = { ...cost, maxmem: 64 * 1024 * 1024 };
  // Keyboards write "é" in two ways, and both have to open the account.
  thread.postMessage([password.normalize("NFKC"), salt, KEY_BYTES, options]);
  const [key] = (await once(thread, "message")) as [Uint8Array];
  // An idle thread does not keep the program from ending.
  thread.unref();
  idleThreads.push(thread);
  return Buffer.from(key);
}
