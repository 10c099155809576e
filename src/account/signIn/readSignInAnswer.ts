import { decodeBase64 } from "../../core/utils/base64";
import { signInShift } from "../../core/build";
import { reverse } from "../../core/utils/texts";
import type { User } from "../../core/stores/User";
import { readUser } from "../readUser";

/** The user whom the sign-in page sends back, or nothing when its answer was cut, altered or made up. */
export function readSignInAnswer(answer: string): User | undefined {
  try {
    const user = readUser(JSON.parse(decryptToken(answer)));
    return user.uid > 0 && user.name && user.authToken ? user : undefined;
  } catch {
    // What was caught quotes the answer, and with it the user's token.
    return undefined;
  }
}

/** Undoes what the sign-in page does to a record, so that nobody reads it in passing. */
function decryptToken(text: string): string {
  const characters = decodeBase64(text).split("");
  const lowered = characters.map((character) => String.fromCharCode(character.charCodeAt(0) - signInShift));
  return decodeBase64(reverse(lowered.join("")));
}
