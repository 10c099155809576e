import type { Database } from "../storage/Database";

/** After this time without another attempt, the earlier ones are forgotten. */
const FORGOTTEN_AFTER_MS = 60 * 60_000;

/** Whom attempts count against: one account, or everybody at one network address. */
export interface Subject {
  readonly name: string;
  /** How many may fail before there is a wait: a second at first, then twice as long each time, up to a minute. */
  readonly freeFailures: number;
}

export const accountSubject = (email: string): Subject => ({ name: `account ${email}`, freeFailures: 5 });
/** A whole class may sign in from one address. */
export const addressSubject = (address: string): Subject => ({ name: `address ${address}`, freeFailures: 50 });

/**
 * Returns whether another attempt may be made now. It then counts as failed until it is forgiven: of many that arrive
 * together, all would otherwise pass before the first has failed.
 */
export async function startAttempt(database: Database, subject: Subject, now: Date): Promise<boolean> {
  const forgotten = new Date(now.getTime() - FORGOTTEN_AFTER_MS);
  await database.query("DELETE FROM sign_in_attempts WHERE last_attempt < $1", [forgotten]);
  const started = await database.query(
    `INSERT INTO sign_in_attempts AS earlier (subject, failures, last_attempt) VALUES ($1, 1, $2)
     ON CONFLICT (subject) DO UPDATE SET failures = earlier.failures + 1, last_attempt = excluded.last_attempt
     WHERE earlier.failures < $3
       OR earlier.last_attempt + INTERVAL '1 second' * POWER(2, LEAST(earlier.failures - $3, 6)) <= excluded.last_attempt
     RETURNING subject`,
    [subject.name, now, subject.freeFailures],
  );
  return started.length > 0;
}

export async function forgiveAttempt(database: Database, subject: Subject): Promise<void> {
  await database.query("UPDATE sign_in_attempts SET failures = failures - 1 WHERE subject = $1", [subject.name]);
}
