import { createHash, createHmac, randomBytes } from "node:crypto";
import { readFileSync, writeFileSync } from "node:fs";
import type { Server } from "node:net";
import { join } from "node:path";
import { askAddress, claimAddress } from "../../protocol/claimAddress.mjs";

/** The longest socket address that every system takes whole; a longer one is cut off without a word. */
const LONGEST_ADDRESS = 100;
/** The file with the key by which the holder's answers are recognised. It is another one for each claim. */
const keyName = "in-use.key";

/**
 * Claims a folder for this process until the claim is closed; resolves to nothing when another process holds it. `port`
 * is what `askHolder` finds out.
 */
export async function claimFolder(folder: string, port = ""): Promise<Server | undefined> {
  const key = randomBytes(32);
  const claim = await claimAddress(findAddress(folder), (question) =>
    // Once its suite has gone, a server ends within seconds, and whoever asks will need one of its own.
    process.connected === false ? undefined : `${port} ${sign(key, question + port)}`,
  );
  if (claim) leaveKey(folder, key);
  return claim;
}

/**
 * The port of the suite's own server that holds a folder. It is empty when another program holds it, such as a shared
 * server, and nothing when none does. Any user of a Windows machine could listen at the address, so the answer has to be
 * signed with a key that lies in the folder.
 */
export async function askHolder(folder: string): Promise<string | undefined> {
  const question = randomBytes(32).toString("hex");
  try {
    const [port, signature] = ((await askAddress(findAddress(folder), question)) ?? "").split(" ");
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
