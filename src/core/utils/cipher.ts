import { decodeBase64, encodeBase64 } from "./base64";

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
  let combined = "";
  for (let i = 0; i < text.length; i++) {
    combined += String.fromCharCode(text.charCodeAt(i) ^ key.charCodeAt(i % key.length));
  }
  return combined;
}
