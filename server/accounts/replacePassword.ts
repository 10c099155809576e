import type { Database } from "../storage/Database";
import { checkNewPassword, normalizeEmail, SHORTEST_PASSWORD } from "./accounts";
import { hashPassword } from "./password";

/** Gives a user who has forgotten their password a new one. The devices on which they are signed in stay so. */
export async function replacePassword(
  database: Database,
  ask: (question: string, isSecret?: boolean) => Promise<string>,
): Promise<string> {
  const email = normalizeEmail(await ask("E-mail address:"));
  const [account] = await database.query("SELECT uid FROM users WHERE email = $1", [email]);
  if (!account) throw new Error(`No account has the e-mail address "${email}".`);
  const password = await ask(`New password, at least ${SHORTEST_PASSWORD} characters (you will not see it):`, true);
  checkNewPassword(password);
  // Typed unseen, a slip would keep the user out once more.
  if ((await ask("The same again:", true)) !== password) {
    throw new Error("The two are not the same. The old password is still valid.");
  }
  await database.query("UPDATE users SET password_hash = $2 WHERE email = $1", [
    email,
    await hashPassword(password, ""),
  ]);
  return `The new password of ${email} is valid from now on.`;
}
