import { withoutSignInAnswer } from "../../core/errors/withoutSignInAnswer";

/** Takes the answer of the sign-in page out of the window's address, where a reload or a way back would find it again. */
export function forgetSignInAnswer(): void {
  globalThis.history?.replaceState(history.state, "", withoutSignInAnswer(location.href));
}
