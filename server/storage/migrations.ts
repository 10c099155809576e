/**
 * The changes that have made the tables, one list of statements after the other. A list that was released never
 * changes: what is to be different comes as a new list at the end.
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
  [
    // Outlasts its program. A uid is never given out again, because devices and the homes of schools still name it.
    `CREATE TABLE program_uids (
      app TEXT NOT NULL,
      program_uid TEXT NOT NULL,
      creator BIGINT REFERENCES users ON DELETE SET NULL,
      PRIMARY KEY (app, program_uid)
    )`,
    "CREATE INDEX ON program_uids (creator)",
    // `content` is text, because JSONB would reorder its keys and refuse some of its escapes.
    `CREATE TABLE programs (
      app TEXT NOT NULL,
      program_uid TEXT NOT NULL,
      creator BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      share_code TEXT NOT NULL UNIQUE,
      version BIGINT NOT NULL,
      content TEXT NOT NULL,
      outline JSONB NOT NULL,
      picture TEXT,
      PRIMARY KEY (app, program_uid)
    )`,
    "CREATE INDEX ON programs (creator)",
    // The creator is among them.
    `CREATE TABLE program_members (
      app TEXT NOT NULL,
      program_uid TEXT NOT NULL,
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      arrival BIGINT GENERATED ALWAYS AS IDENTITY,
      scores_sync_id BIGINT NOT NULL DEFAULT 0,
      scores_reset_id BIGINT NOT NULL DEFAULT 0,
      PRIMARY KEY (app, program_uid, user_uid),
      FOREIGN KEY (app, program_uid) REFERENCES programs ON DELETE CASCADE
    )`,
    "CREATE INDEX ON program_members (user_uid, app)",
    `CREATE TABLE program_orders (
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      app TEXT NOT NULL,
      uids TEXT[] NOT NULL,
      PRIMARY KEY (user_uid, app)
    )`,
    // The numbers repeat those of `record` that a leaderboard needs.
    `CREATE TABLE program_scores (
      app TEXT NOT NULL,
      program_uid TEXT NOT NULL,
      user_uid BIGINT NOT NULL,
      drill TEXT NOT NULL,
      scoring_version BIGINT NOT NULL,
      score BIGINT NOT NULL,
      stars INTEGER NOT NULL,
      datetime BIGINT NOT NULL,
      record JSON NOT NULL,
      PRIMARY KEY (app, program_uid, user_uid, drill),
      FOREIGN KEY (app, program_uid, user_uid) REFERENCES program_members ON DELETE CASCADE
    )`,
    `CREATE TABLE program_pictures (
      id TEXT PRIMARY KEY,
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      arrival BIGINT GENERATED ALWAYS AS IDENTITY,
      type TEXT NOT NULL,
      bytes BYTEA NOT NULL
    )`,
    "CREATE INDEX ON program_pictures (user_uid)",
    // Deleting the account does not clear what its network has tried.
    `CREATE TABLE join_failures (
      user_uid BIGINT REFERENCES users ON DELETE SET NULL,
      network TEXT NOT NULL,
      failed_at TIMESTAMPTZ NOT NULL
    )`,
    "CREATE INDEX ON join_failures (user_uid)",
    "CREATE INDEX ON join_failures (network)",
    "CREATE INDEX ON join_failures (failed_at)",
  ],
  [
    // Signs the tokens of the user.
    `ALTER TABLE users
     ADD COLUMN token_key TEXT NOT NULL DEFAULT gen_random_uuid()::text || gen_random_uuid()::text`,
    // The hash is as random as its salt, and in every backup: one that lacks the column gets the same keys again.
    "UPDATE users SET token_key = password_hash",
  ],
  [
    // For clearing away what was replaced.
    "CREATE INDEX ON cloud_states (replaced_at) WHERE replaced_at IS NOT NULL",
    "CREATE INDEX ON cloud_contents (replaced_at) WHERE replaced_at IS NOT NULL",
  ],
  [
    // Whoever has left or was removed. All others may be lost from `program_members` only by a restored backup.
    `CREATE TABLE former_members (
      app TEXT NOT NULL,
      program_uid TEXT NOT NULL,
      user_uid BIGINT NOT NULL REFERENCES users ON DELETE CASCADE,
      PRIMARY KEY (app, program_uid, user_uid),
      FOREIGN KEY (app, program_uid) REFERENCES programs ON DELETE CASCADE
    )`,
    "CREATE INDEX ON former_members (user_uid)",
    "ALTER TABLE programs ADD COLUMN former_code TEXT",
  ],
  [
    // The programs that the homes of a school show or have shown. Whoever is removed from the school leaves them all.
    `CREATE TABLE school_programs (
      school_uid TEXT NOT NULL REFERENCES schools,
      app TEXT NOT NULL,
      program_uid TEXT NOT NULL,
      PRIMARY KEY (school_uid, app, program_uid),
      FOREIGN KEY (app, program_uid) REFERENCES programs ON DELETE CASCADE
    )`,
    `INSERT INTO school_programs
     SELECT uid, app, program_uid FROM programs, schools
     WHERE 'cp:' || program_uid IN (SELECT json_array_elements_text(
       NULLIF(CASE app WHEN 'zav' THEN home_zav WHEN 'yosk' THEN home_yosk WHEN 'kiv' THEN home_kiv END, '')::json
     ))`,
  ],
  [
    // In ms. After a restored backup they tell whether somebody had left for good or has come back since.
    `ALTER TABLE program_members
     ADD COLUMN member_since BIGINT NOT NULL DEFAULT extract(epoch FROM clock_timestamp()) * 1000`,
    // Whoever has left before this column was there did so before every time that a device can name.
    "ALTER TABLE former_members ADD COLUMN left_at BIGINT NOT NULL DEFAULT 0",
    "ALTER TABLE former_members ALTER COLUMN left_at SET DEFAULT extract(epoch FROM clock_timestamp()) * 1000",
  ],
  [
    // In ms; 0: never. Each token of the user names the time that stood here when it was made.
    "ALTER TABLE users ADD COLUMN signed_out_at BIGINT NOT NULL DEFAULT 0",
  ],
];
