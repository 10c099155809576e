import type { Database } from "../storage/Database";
import { checkNewPassword, normalizeEmail, SHORTEST_PASSWORD } from "./accounts";
import { hashPassword } from "./password";
import { signOutEverywhere } from "./tokens";

const signOutQuestion = `Sign out every computer that uses this account?
Results and changes that a computer has not sent to the server yet are then lost. Type "yes", or just press Enter for no:`;

/**
 * Gives a user who has forgotten their password a new one. The devices on which they are signed in stay so, unless
 * somebody at a terminal wants it otherwise. A script is not asked: one that does not know the question may never answer.
 */
export async function replacePassword(
  database: Database,
  ask: (question: string, isSecret?: boolean) => Promise<string>,
  isAtTerminal: boolean,
): Promise<string> {
  const email = normalizeEmail(await ask("E-mail address:"));
  const [account] = await database.query<{ user: number }>(`SELECT uid AS "user" FROM users WHERE email = $1`, [email]);
  if (!account) throw new Error(`No account has the e-mail address "${email}".`);
  const password = await ask(`New password, at least ${SHORTEST_PASSWORD} characters (you will not see it):`, true);
  checkNewPassword(password);
  // Typed unseen, a slip would keep the user out once more.
  if ((await ask("The same again:", true)) !== password) {
    throw new Error("The two are not the same. The old password is still valid.");
  }
  const isToBeSignedOut = isAtTerminal && /^y(es)?$/i.test((await ask(signOutQuestion)).trim());
  const passwordHash = await hashPassword(password, "");
  await database.transaction(async (queries) => {
    await queries.query("UPDATE users SET password_hash = $2 WHERE uid = $1", [account.user, passwordHash]);
    if (isToBeSignedOut) await signOutEverywhere(queries, account.user);
  });
  const others = isToBeSignedOut ? "All computers have to sign in again" : "Computers that are signed in stay so";
  return `The new password of ${email} is valid from now on. ${others}.`;
}
