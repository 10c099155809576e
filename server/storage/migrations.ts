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
  [
    // One row for each accepted upload. `uids` is in the order of the slots; `devices` have acknowledged the state.
    `CREATE TABLE cloud_states (
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      app TEXT NOT NULL,
      sync_id BIGINT NOT NULL,
      uids TEXT[] NOT NULL,
      devices TEXT[] NOT NULL,
      replaced_at TIMESTAMPTZ,
      PRIMARY KEY (user_uid, app, sync_id)
    )`,
    "CREATE UNIQUE INDEX ON cloud_states (user_uid, app) WHERE replaced_at IS NULL",
    `CREATE TABLE cloud_contents (
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      app TEXT NOT NULL,
      slot INTEGER NOT NULL,
      uid TEXT NOT NULL,
      data TEXT NOT NULL,
      checksum BIGINT NOT NULL,
      replaced_at TIMESTAMPTZ,
      PRIMARY KEY (user_uid, app, slot, uid)
    )`,
    // `is_public` repeats the user's flag, so that a world leaderboard is one stretch of one index.
    `CREATE TABLE leaderboard_scores (
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      board TEXT COLLATE "C" NOT NULL,
      score BIGINT NOT NULL,
      datetime BIGINT NOT NULL,
      is_public BOOLEAN NOT NULL,
      PRIMARY KEY (user_uid, board)
    )`,
    "CREATE INDEX ON leaderboard_scores (board, score DESC, datetime, user_uid) WHERE is_public",
    `CREATE TABLE leaderboard_sizes (board TEXT COLLATE "C" PRIMARY KEY, size INTEGER NOT NULL)`,
    `CREATE TABLE score_events (
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      app TEXT NOT NULL,
      datetime BIGINT NOT NULL,
      section TEXT NOT NULL,
      program_uid TEXT NOT NULL,
      drill TEXT NOT NULL,
      score BIGINT NOT NULL,
      stars INTEGER NOT NULL,
      PRIMARY KEY (user_uid, app, datetime, section, program_uid, drill)
    )`,
    "CREATE INDEX ON users (school_uid)",
  ],
];
