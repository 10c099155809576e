import { encodeBase64 } from "../../core/utils/base64";
import { signInShift } from "../../core/build";

/** For tests: a record as the sign-in page sends it back. */
export function writeSignInAnswer(record: unknown): string {
  const reversed = encodeBase64(JSON.stringify(record)).split("").reverse();
  return encodeBase64(reversed.map((character) => String.fromCharCode(character.charCodeAt(0) + signInShift)).join(""));
}
