import { decodeBase64, encodeBase64, joinCharCodes } from "./base64";

/**
 * Hides a text from a casual reader. Stored profiles and cloud slots have this form, so it stays, although it keeps no
 * secret from anybody who has the program. The key is made of ASCII letters and digits.
 */
export function encrypt(text: string, key: string): string {
  return encodeBase64(combine(text, key));
}

/** Fails on a damaged text. */
export function decrypt(cipherText: string, key: string): string {
  return combine(decodeBase64(cipherText), key);
}

/** Undoes itself. */
function combine(text: string, key: string): string {
  const codes = new Uint16Array(text.length);
  for (let i = 0; i < text.length; i++) codes[i] = text.charCodeAt(i) ^ key.charCodeAt(i % key.length);
  return joinCharCodes(codes);
}
