import type { User } from "../../core/stores/User";
import { forgetSignInAnswer } from "./forgetSignInAnswer";
import { readSignInAnswer } from "./readSignInAnswer";

/**
 * Forgets an answer of the sign-in page that finds `user` signed in, since it would undo a later sign-out. Tells
 * whether it was for somebody else.
 */
export function declineSignInAnswer({ uid }: User): boolean {
  const answer = new URLSearchParams(globalThis.location?.hash.split("?")[1]).get("auth");
  forgetSignInAnswer();
  const other = answer === null ? undefined : readSignInAnswer(answer);
  return other !== undefined && other.uid !== uid;
}
