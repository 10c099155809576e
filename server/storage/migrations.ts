/**
 * How the tables came to be, one list of statements after the other. A list that was released never changes: what is
 * to be different comes as a new list at the end.
 */
export const migrations: readonly (readonly string[])[] = [
  [
    `CREATE TABLE schools (
      uid TEXT PRIMARY KEY,
      name TEXT NOT NULL,
      home_zav TEXT NOT NULL DEFAULT '',
      home_yosk TEXT NOT NULL DEFAULT '',
      home_kiv TEXT NOT NULL DEFAULT '',
      easy_mode_leaderboards_zav BOOLEAN NOT NULL DEFAULT FALSE,
      classic_mode_leaderboards_zav BOOLEAN NOT NULL DEFAULT FALSE,
      arcade_mode_leaderboards_zav BOOLEAN NOT NULL DEFAULT FALSE,
      arcade_mode_leaderboards_yosk BOOLEAN NOT NULL DEFAULT FALSE,
      arcade_mode_leaderboards_kiv BOOLEAN NOT NULL DEFAULT FALSE
    )`,
    `CREATE TABLE users (
      uid BIGINT PRIMARY KEY,
      email TEXT NOT NULL UNIQUE,
      password_hash TEXT NOT NULL,
      name TEXT NOT NULL,
      leaderboards_zav BOOLEAN NOT NULL DEFAULT FALSE,
      leaderboards_yosk BOOLEAN NOT NULL DEFAULT FALSE,
      leaderboards_kiv BOOLEAN NOT NULL DEFAULT FALSE,
      school_uid TEXT REFERENCES schools
    )`,
    // Tells a user who was deleted from one whom this store has never known, because it was lost or is another one.
    "CREATE TABLE deleted_users (uid BIGINT PRIMARY KEY)",
    `CREATE TABLE tokens (
      hash TEXT PRIMARY KEY,
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE
    )`,
    "CREATE INDEX ON tokens (user_uid)",
    `CREATE TABLE avatars (
      user_uid BIGINT PRIMARY KEY REFERENCES users ON DELETE CASCADE,
      id TEXT NOT NULL UNIQUE,
      type TEXT NOT NULL,
      bytes BYTEA NOT NULL
    )`,
    `CREATE TABLE sign_in_attempts (
      subject TEXT PRIMARY KEY,
      failures INTEGER NOT NULL,
      last_attempt TIMESTAMPTZ NOT NULL
    )`,
  ],
  [
    "DROP TABLE sign_in_attempts",
    `CREATE TABLE sign_in_failures (
      network TEXT NOT NULL,
      email TEXT NOT NULL,
      failed_at TIMESTAMPTZ NOT NULL
    )`,
    "CREATE INDEX ON sign_in_failures (network)",
    "CREATE INDEX ON sign_in_failures (failed_at)",
  ],
];
