import { randomBytes, scrypt, timingSafeEqual, type ScryptOptions } from "node:crypto";

const KEY_BYTES = 32;
/** About a fifth of a second and 32 MB for each guess. */
const cost = { N: 2 ** 15, r: 8, p: 3 };

/** The costs stand before the key, so that a later version can raise them and still check this one's. */
export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const key = await deriveKey(password, salt, cost);
  return [cost.N, cost.r, cost.p, salt.toString("base64"), key.toString("base64")].join(":");
}

export async function isPassword(password: string, hash: string): Promise<boolean> {
  const [N, r, p, salt = "", key = ""] = hash.split(":");
  const derived = await deriveKey(password, Buffer.from(salt, "base64"), { N: Number(N), r: Number(r), p: Number(p) });
  return timingSafeEqual(derived, Buffer.from(key, "base64"));
}

function deriveKey(password: string, salt: Buffer, options: ScryptOptions): Promise<Buffer> {
  return new Promise((resolve, reject) => {
    // Keyboards write "é" in two ways, and both have to open the account.
    scrypt(password.normalize("NFKC"), salt, KEY_BYTES, { ...options, maxmem: 64 * 1024 * 1024 }, (error, key) => {
      if (error) reject(error);
      else resolve(key);
    });
  });
}
